import { DAY, HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DualCoinType } from '@/lib/earn/wireDual';
import type { Clock } from '../../clock';
import type { Market } from '../markets';

/** Every product ends at 08:00 UTC. */
const END_HOUR_MS = 8 * HOUR;
/** Last days on offer, counted from the first possible one. */
const ENDS = [0, 1, 2, 4, 6, 13, 29];
const STRIKES = 6;
const CURRENCIES = ['USDT', 'USDC'];
const SYMBOLS = ['BTC/USDT', 'ETH/USDT', 'SOL/USDT'];
/** Usual change of a price in a year, a fraction. Investors get `PART` of what that risk is worth. */
const VOLATILITY = 0.6;
const PART = 0.12;
const LEAST_RATE = 0.00002;
/** Return that a `profit_cos_ratio` of 1 stands for, as a fraction. */
const BASE_PROFIT = '0.01';
const RATIO_DECIMALS = 4;
/** Terms stay the same until the price has moved by this fraction. */
const STEADY = 0.005;

export interface DualProduct {
  readonly id: string;
  readonly market: Market;
  readonly side: DualCoinType;
  /** Dollar coin that the user invests, or may get back. */
  readonly currency: string;
  readonly strike: SafeDecimal;
  /** Time of the settlement, in milliseconds since the epoch. */
  readonly end: number;
}

export interface Terms {
  readonly base_profit: string;
  readonly profit_cos_ratio: string;
}

export const isBaseSide = ({ side }: Pick<DualProduct, 'side'>): boolean => side === DualCoinType.base;

/**
 * Dual products on offer: for each coin, side and day some strikes around the price. The nearest one has the highest
 * risk.
 */
export class Shelf {
  private readonly quoted = new Map<Market, SafeDecimal>();

  constructor(
    private readonly clock: Clock,
    private readonly markets: { market(symbol: string): Market | undefined; price(market: Market): SafeDecimal },
  ) {}

  pairs(): Market[] {
    return SYMBOLS.map((symbol) => this.markets.market(symbol)).filter((market) => market !== undefined);
  }

  products(): DualProduct[] {
    const ends = this.ends();
    return this.pairs().flatMap((market) =>
      Object.values(DualCoinType).flatMap((side) =>
        ends.flatMap((end) =>
          this.strikes(market, side).flatMap((strike) =>
            CURRENCIES.map((currency) => productOf({ market, side, currency, strike, end })),
          ),
        ),
      ),
    );
  }

  /** Product with this id, also if it is no longer on offer. */
  find(id: string): DualProduct | undefined {
    const [base, quote, side, end, strike, currency] = id.split('_');
    const market = this.pairs().find(({ symbol }) => symbol === `${base}/${quote}`);
    if (!market || !strike || !end || !currency) return undefined;
    const found = { market, currency, end: Number(end), strike: new SafeDecimal(strike) };
    return productOf({ ...found, side: side === 'SELL' ? DualCoinType.base : DualCoinType.currency });
  }

  isOffered(product: DualProduct): boolean {
    const { market, side, currency, strike, end } = product;
    if (!CURRENCIES.includes(currency)) return false;
    return this.ends().includes(end) && this.strikes(market, side).some((offered) => offered.eq(strike));
  }

  isRisky({ market, side, strike }: DualProduct): boolean {
    return this.strikes(market, side)[0]?.eq(strike) ?? false;
  }

  /**
   * Whether a user's first investment earns more in this product. That is so for products that end on the third of the
   * days on offer.
   */
  hasBonus({ end }: DualProduct): boolean {
    return end === this.ends()[2];
  }

  /** Profit for the time and risk of a product, calculated like the price of an option. */
  terms({ market, strike, end }: DualProduct): Terms {
    const days = Math.max(1, Math.ceil((end - this.clock.now()) / DAY));
    const width = VOLATILITY * Math.sqrt(days / 365);
    const distance = strike.div(this.basis(market)).sub(1).abs().toNumber() / width;
    const density = Math.exp(-(distance ** 2) / 2) / Math.sqrt(2 * Math.PI);
    const worth = width * (density - distance * tail(distance, density));
    const rate = Math.max(LEAST_RATE, worth * PART);
    return {
      base_profit: BASE_PROFIT,
      profit_cos_ratio: new SafeDecimal(rate).div(BASE_PROFIT).toFixed(RATIO_DECIMALS),
    };
  }

  private ends(): number[] {
    const earliest = this.clock.now() + HOUR;
    const first = Math.ceil((earliest - END_HOUR_MS) / DAY) * DAY + END_HOUR_MS;
    return ENDS.map((days) => first + days * DAY);
  }

  /** Strikes on offer, the nearest to the price first. */
  private strikes(market: Market, side: DualCoinType): SafeDecimal[] {
    const price = this.basis(market);
    const step = roundStep(price.toNumber() / 100);
    const below = price.div(step).floor();
    return Array.from({ length: STRIKES }, (_, index) =>
      (side === DualCoinType.base ? below.add(index + 1) : below.sub(index)).mul(step),
    );
  }

  private basis(market: Market): SafeDecimal {
    const [price, known] = [this.markets.price(market), this.quoted.get(market)];
    if (known && price.div(known).sub(1).abs().lt(STEADY)) return known;
    this.quoted.set(market, price);
    return price;
  }
}

const productOf = (product: Omit<DualProduct, 'id'>): DualProduct => {
  const { market, currency, strike, end } = product;
  const side = isBaseSide(product) ? 'SELL' : 'BUY';
  return { ...product, id: [market.base.code, market.quote.code, side, end, strike, currency].join('_') };
};

/** Rounds down to 1, 2 or 5 times a power of ten. */
function roundStep(size: number): SafeDecimal {
  const power = 10 ** Math.floor(Math.log10(size));
  const digit = [5, 2, 1].find((each) => each * power <= size) ?? 1;
  return new SafeDecimal(digit).mul(SafeDecimal.pow(10, Math.floor(Math.log10(size))));
}

/** Probability that a normally distributed value lies beyond `value`, by a common approximation. */
function tail(value: number, density: number): number {
  const t = 1 / (1 + 0.2316419 * value);
  return density * t * (0.31938153 + t * (-0.356563782 + t * (1.781477937 + t * (-1.821255978 + t * 1.330274429))));
}
