import { DAY_IN_SECONDS, HOUR_IN_SECONDS } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { type Coin, chartOf, LATER_COINS, MILLI_COINS, MONEY_COINS, madeUpCoins, WELL_KNOWN_COINS } from './coins';
import { Feed } from './feed';
import { leveragedMarkets } from './leveraged/tokens';
import { seedOf } from './noise';
import { trend } from './trend';
import { Walk, type WalkShape } from './walk';

const USD_PAIRS = 22;
const BTC_PAIRS = ['ETH', 'SOL', 'XRP', 'LTC', 'LINK', 'BCH', 'DOGE'];
const NEW_LISTING_DAYS = 30;
const IN_MAINTENANCE = ['ENJ'];
const LEAST_COST = { dollars: 5, otherCoins: 0.0001, milliCoins: 0.05 };
const MILLI_PAIRS = MILLI_COINS.flatMap(({ code }): Pair[] => [
  [code, 'USDT'],
  [code, 'USD'],
]);
/** Pairs of coins that are bought with any dollar coin. */
const DOLLAR_PAIRS: Pair[] = [
  ['BNB', 'USDT'],
  ['BNB', 'USD'],
  ...['BTC', 'ETH', 'BNB'].flatMap((code): Pair[] => [
    [code, 'USDC'],
    [code, 'BUSD'],
  ]),
];
/**
 * Turnover of a coin against each dollar coin, as a part of its `turnover`. Against USDT it is the whole `turnover`.
 */
const DOLLAR_SHARES: Readonly<Record<string, number>> = { USD: 0.35, USDC: 0.12, BUSD: 0.08 };

export interface Market {
  /** Name of the market, such as "BTC/USDT". */
  readonly symbol: string;
  readonly base: Coin;
  readonly quote: Coin;
  readonly priceDecimals: number;
  readonly amountDecimals: number;
  /** The price step. Prices are counted in it everywhere inside the exchange. */
  readonly tick: SafeDecimal;
  /** The amount step. Amounts of orders are counted in it. */
  readonly lot: SafeDecimal;
  /** The smallest order, in the quote coin. */
  readonly minCost: number;
  readonly feed: Feed;
  /** Start of trading, in seconds since the epoch. */
  readonly listedAt: number;
  readonly isNew: boolean;
  readonly state: SymbolStatus;
  /** Funding rate of contracts on this market, where somebody has set it. */
  readonly funding: { rate?: number };
  /** For a perpetual contract or a leveraged token: the market of its coin. */
  readonly follows?: Market;
}

/** Name under which a market's base is traded: "BTC", or for a contract "BTC.PERP". */
export const baseNameOf = ({ symbol }: Market): string => symbol.slice(0, symbol.lastIndexOf('/'));

/**
 * Markets of an exchange whose first day is that of `now` (ms). The same day gives the same markets with the same
 * prices.
 */
export function listMarkets(seed: number, now: number, count?: number): Market[] {
  const firstDay = Math.floor(now / 1000 / DAY_IN_SECONDS);
  const coins = [...MONEY_COINS, ...WELL_KNOWN_COINS];
  const pairs = [...knownPairs(coins.map(({ code }) => code)), ...MILLI_PAIRS, ...DOLLAR_PAIRS];
  coins.push(...MILLI_COINS, ...LATER_COINS);
  if (count !== undefined && count > pairs.length) {
    const known = coins.map(({ code }) => code);
    const more = madeUpCoins(seed, count - pairs.length, known);
    coins.push(...more);
    pairs.push(...more.map(({ code }): Pair => [code, 'USDT']));
  }
  const byCode = new Map(coins.map((coin) => [coin.code, coin]));
  const walks = new Map<string, { walk: Walk; step: number }>();
  const markets: Market[] = [];
  for (const [baseCode, quoteCode] of pairs.slice(0, count)) {
    const base = byCode.get(baseCode);
    const quote = byCode.get(quoteCode);
    if (!base || !quote) continue;
    const priceDecimals = Math.max(2, 4 - Math.floor(Math.log10(base.price / quote.price)));
    const step = 10 ** priceDecimals;
    const inDollars = walks.get(`${baseCode}/USDT`);
    const quoteInDollars = walks.get(`${quoteCode}/USDT`);
    const walk = new Walk(
      inDollars && quoteInDollars && quote.price !== 1
        ? crossShape(seed, base, quote, (second) => {
            const dollars = inDollars.walk.price(second) / inDollars.step;
            return (dollars / (quoteInDollars.walk.price(second) / quoteInDollars.step)) * step;
          })
        : dollarShape(seed, base, quote, firstDay, step),
    );
    walks.set(`${baseCode}/${quoteCode}`, { walk, step });
    const amountDecimals = Math.max(0, Math.floor(Math.log10(base.price)) + 2);
    markets.push({
      symbol: `${baseCode}/${quoteCode}`,
      base,
      quote,
      priceDecimals,
      amountDecimals,
      tick: stepOf(priceDecimals),
      lot: stepOf(amountDecimals),
      minCost: LEAST_COST[base.milliOf ? 'milliCoins' : quote.price === 1 ? 'dollars' : 'otherCoins'],
      feed: new Feed(walk),
      listedAt: (firstDay - base.age) * DAY_IN_SECONDS,
      isNew: base.age <= NEW_LISTING_DAYS,
      funding: {},
      state: IN_MAINTENANCE.includes(base.code) ? SymbolStatus.MaintainedWithoutForbidden : SymbolStatus.normal,
    });
  }
  if (count === undefined) markets.push(...leveragedMarkets(markets, firstDay));
  return markets;
}

function stepOf(decimals: number): SafeDecimal {
  return new SafeDecimal(`1e-${decimals}`);
}

type Pair = [base: string, quote: string];

function knownPairs(codes: readonly string[]): Pair[] {
  const traded = codes.filter((code) => code !== 'USD');
  return [
    ...traded.filter((code) => code !== 'USDT').map((code): Pair => [code, 'USDT']),
    ...traded.slice(0, USD_PAIRS).map((code): Pair => [code, 'USD']),
    ...BTC_PAIRS.map((code): Pair => [code, 'BTC']),
  ];
}

/** Course of a coin's price in dollars. The chart is the same for each dollar coin. */
function dollarShape(seed: number, base: Coin, quote: Coin, firstDay: number, step: number): WalkShape {
  const baseTrend = coinTrend(seed, base);
  const quoteTrend = coinTrend(seed, quote);
  return {
    seed: seedOf(seed, chartOf(base)),
    period: DAY_IN_SECONDS,
    openAt: (second) => {
      const day = second / DAY_IN_SECONDS - firstDay;
      return base.price * Math.exp(baseTrend(day) - quoteTrend(day)) * step;
    },
    reach: base.dailyStep,
    volume: (base.turnover * (DOLLAR_SHARES[quote.code] ?? 1)) / base.price,
  };
}

/** Course of a price between two coins: never far from what both cost in dollars. */
function crossShape(seed: number, base: Coin, quote: Coin, openAt: (second: number) => number): WalkShape {
  return {
    seed: seedOf(seed, `${base.code}/${quote.code}`),
    period: HOUR_IN_SECONDS,
    openAt,
    reach: base.dailyStep / 20,
    volume: (base.turnover * 0.04) / base.price / 24,
  };
}

/** Trend of a coin's price, by day. Coins rise and fall together for a good part. */
function coinTrend(seed: number, coin: Coin): (day: number) => number {
  const { dailyStep } = coin;
  const own = trend(seedOf(seed, chartOf(coin)), dailyStep * 0.8);
  const common = trend(seed, 0.018);
  const share = Math.min(1, dailyStep * 40);
  return (day) => own(day) + share * common(day);
}
