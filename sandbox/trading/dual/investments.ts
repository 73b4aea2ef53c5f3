import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  DCMActivityType,
  DUAL_REFUSALS,
  DualInvestmentStatus as Opening,
  DualSettlementStatus as Settlement,
  type WireDualExtra,
  type WireDualOrder,
} from '@/lib/earn/wireDual';
import type { Clock } from '../../clock';
import { Refusal } from '../../service';
import type { Ledger } from '../ledger';
import type { Market } from '../markets';
import { HOUSE } from '../matching';
import { type DualProduct, isBaseSide, type Terms } from './shelf';

const CONFIRM_MS = 1000;
const FILL_MS = 1500;
/** Time after its settlement in which the profit of a trial has to be claimed. */
const CLAIM_MS = 7 * 86_400_000;
/** Enough decimals for a trial's fund to be the same sum in both coins. */
const FULL_DECIMALS = 30;
export const BASE_DECIMALS = 8;
export const CURRENCY_DECIMALS = 4;
const { ROUND_DOWN } = SafeDecimal;
const NOTHING = new SafeDecimal(0);
const OPENING: readonly string[] = [Opening.SUBMITTED, Opening.CONFIRMED, Opening.PARTIAL_FILLED];

export interface Investment {
  readonly id: string;
  readonly userId: string;
  readonly product: DualProduct;
  readonly amount: SafeDecimal;
  readonly terms: Terms;
  /** Profit as a fraction of the amount. */
  readonly rate: SafeDecimal;
  readonly tag: number;
  /** Id of the trial, if this is one: the exchange pays the amount, and only the profit is the user's. */
  readonly activityId?: string;
  readonly extra?: WireDualExtra;
  readonly at: number;
  filled: SafeDecimal;
  opening: Opening;
  settlement: Settlement;
  /** Price at the settlement; absent before, like `outcome`. */
  delivery?: SafeDecimal;
  outcome?: { readonly coin: string; readonly amount: SafeDecimal; readonly at: number };
}

type NewInvestment = Pick<
  Investment,
  'userId' | 'product' | 'amount' | 'terms' | 'rate' | 'tag' | 'activityId' | 'extra'
>;

interface Books {
  readonly clock: Clock;
  readonly ledger: Ledger;
  readonly price: (market: Market) => SafeDecimal;
  /** Name in the ledger of a user's invested coins. */
  readonly pocketOf: (userId: string) => string;
}

export const isOpening = ({ opening }: Investment): boolean => OPENING.includes(opening);

export const wasCalledOff = ({ opening }: Investment): boolean => opening === Opening.CANCELED;

/** Whether an investment still runs, or waits to be collected. */
export const isOpen = (investment: Investment): boolean =>
  isOpening(investment) ||
  (investment.opening === Opening.FILLED &&
    ![Settlement.PAID, Settlement.ABANDONED].some((end) => end === investment.settlement));

export const coinOf = ({ product }: Pick<Investment, 'product'>): string =>
  isBaseSide(product) ? product.market.base.code : product.currency;

/** Dual investments of all users. Each is settled at 08:00 UTC of its last day, by the price of that moment. */
export class DualInvestments {
  /** Investments of all users, newest first. */
  private readonly list: Investment[] = [];
  /** Ids of users whose investments stay half filled. */
  readonly slow = new Set<string>();
  private made = 0;
  private last = 0;

  constructor(private readonly books: Books) {}

  of(userId: string): readonly Investment[] {
    return this.list.filter((investment) => investment.userId === userId);
  }

  all(): readonly Investment[] {
    return this.list;
  }

  find(userId: string, id: string): Investment {
    const found = this.of(userId).find((investment) => investment.id === id);
    if (!found) throw new Refusal(-1, `There is no investment ${id}`);
    return found;
  }

  open(wanted: NewInvestment): Investment {
    const { clock, ledger, pocketOf } = this.books;
    // Further pages of the list begin at the time of an entry, so no two investments may have the same time.
    this.last = Math.max(clock.now(), this.last + 1);
    const investment: Investment = {
      ...wanted,
      id: `dual${++this.made}`,
      at: this.last,
      filled: NOTHING,
      opening: Opening.SUBMITTED,
      settlement: Settlement.UNSETTLED,
    };
    const { userId, amount, product } = investment;
    if (!investment.activityId) {
      const coin = coinOf(investment);
      if (ledger.free(userId, coin).lt(amount)) {
        throw new Refusal(DUAL_REFUSALS.balance, `Not enough balance: ${coin}`);
      }
      ledger.move(userId, pocketOf(userId), coin, amount);
    }
    this.list.unshift(investment);
    clock.after(CONFIRM_MS, () => this.fillHalf(investment));
    clock.after(product.end - clock.now(), () => this.settle(investment));
    return investment;
  }

  /** Fills an investment that is still opening. */
  fill(investment: Investment): void {
    if (!isOpening(investment)) return;
    Object.assign(investment, { opening: Opening.FILLED, filled: investment.amount });
  }

  /** Cancels an investment that is still opening, and gives everything back. Returns whether that was possible. */
  revoke(investment: Investment): boolean {
    if (!isOpening(investment)) return false;
    const { userId, amount, activityId } = investment;
    const { ledger, pocketOf } = this.books;
    if (!activityId) ledger.move(pocketOf(userId), userId, coinOf(investment), amount);
    Object.assign(investment, { opening: Opening.CANCELED, filled: NOTHING });
    return true;
  }

  /** Pays out a settled investment. Returns whether there was something to pay. */
  collect(investment: Investment): boolean {
    const { userId, outcome, activityId, settlement } = investment;
    if (settlement !== Settlement.SETTLED || !outcome) return false;
    const { ledger, pocketOf } = this.books;
    if (activityId) {
      ledger.move(HOUSE, userId, outcome.coin, trialProfit(investment));
    } else {
      ledger.move(pocketOf(userId), userId, outcome.coin, outcome.amount);
    }
    investment.settlement = Settlement.PAID;
    return true;
  }

  private fillHalf(investment: Investment): void {
    if (!isOpening(investment)) return;
    const decimals = isBaseSide(investment.product) ? BASE_DECIMALS : CURRENCY_DECIMALS;
    const filled = investment.amount.div(2).toDP(decimals, ROUND_DOWN);
    Object.assign(investment, { opening: Opening.PARTIAL_FILLED, filled });
    if (!this.slow.has(investment.userId)) this.books.clock.after(FILL_MS, () => this.fill(investment));
  }

  private settle(investment: Investment): void {
    // An investment that hasn't been filled by its last day is canceled.
    if (this.revoke(investment) || investment.opening !== Opening.FILLED) return;
    const { userId, product, activityId, amount } = investment;
    const { clock, ledger, price, pocketOf } = this.books;
    const delivery = price(product.market);
    const outcome = { ...outcomeAt(investment, delivery), at: clock.now() };
    if (activityId) {
      clock.after(CLAIM_MS, () => {
        if (investment.settlement === Settlement.SETTLED) investment.settlement = Settlement.ABANDONED;
      });
    } else {
      ledger.move(pocketOf(userId), HOUSE, coinOf(investment), amount);
      ledger.move(HOUSE, pocketOf(userId), outcome.coin, outcome.amount);
    }
    Object.assign(investment, { delivery, outcome, settlement: Settlement.SETTLED });
  }
}

/** What an investment brings at a price. A price equal to the strike counts as above it. */
function outcomeAt({ product, amount, rate }: Investment, price: SafeDecimal): { coin: string; amount: SafeDecimal } {
  const { market, strike, currency } = product;
  const grown = amount.mul(rate.add(1));
  if (price.gte(strike)) {
    const paid = isBaseSide(product) ? grown.mul(strike) : grown;
    return { coin: currency, amount: paid.toDP(CURRENCY_DECIMALS, ROUND_DOWN) };
  }
  const paid = isBaseSide(product) ? grown : grown.div(strike);
  return { coin: market.base.code, amount: paid.toDP(BASE_DECIMALS, ROUND_DOWN) };
}

/** Profit of a trial, in the coin of its outcome. The fund itself goes back to the exchange. */
function trialProfit({ product, amount, rate, outcome }: Investment): SafeDecimal {
  const profit = amount.mul(rate);
  return outcome?.coin === product.currency
    ? profit.toDP(CURRENCY_DECIMALS, ROUND_DOWN)
    : profit.div(product.strike).toDP(BASE_DECIMALS, ROUND_DOWN);
}

const NONE = '0';

export function recordOf(investment: Investment): WireDualOrder {
  const { product, amount, filled, terms, rate, extra, outcome } = investment;
  const { market, currency, strike, side, end } = product;
  const isBase = isBaseSide(product);
  const inBase = isBase ? filled : filled.div(strike).toDP(FULL_DECIMALS, ROUND_DOWN);
  // For a trial, the whole outcome is shown, including the fund. In the other coin the fund isn't rounded.
  const brought = (coin: string): string => {
    if (outcome?.coin !== coin) return NONE;
    if (!investment.activityId) return String(outcome.amount);
    const fund = coin === market.base.code ? inBase : amount;
    return String(fund.add(trialProfit(investment)));
  };
  return {
    client_dual_id: investment.id,
    product_id: product.id,
    base: market.base.code,
    quote: market.quote.code,
    currency,
    dual_type: side,
    invest_tag: investment.tag,
    investment_state: investment.opening,
    settlement_state: investment.settlement,
    create_time: investment.at,
    expire_time: end,
    strike: String(strike),
    delivery_price: investment.delivery?.toString() ?? NONE,
    base_amount: isBase ? String(amount) : NONE,
    currency_amount: isBase ? NONE : String(amount),
    base_filled: isBase ? String(filled) : NONE,
    currency_filled: isBase ? NONE : String(filled),
    dual_filled: String(inBase),
    base_settlement: brought(market.base.code),
    currency_settlement: brought(currency),
    base_precision: BASE_DECIMALS,
    currency_precision: CURRENCY_DECIMALS,
    ...terms,
    base_settle_ratio: isBase ? String(rate) : NONE,
    currency_settle_ratio: isBase ? NONE : String(rate),
    ...(extra && { extra: investment.activityId ? { ...extra, expire_span_time: CLAIM_MS } : extra }),
  };
}

export const isTrial = ({ extra }: Investment): boolean => extra?.activity_type === DCMActivityType.user_adv;
