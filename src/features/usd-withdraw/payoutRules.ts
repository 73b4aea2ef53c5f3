import type { Translate } from '@/core/i18n/translate';
import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import { getSymbolData } from '@/core/market/symbolHooks';
import type { BalanceCurrencyRow } from '@/lib/balances/BalanceHelper';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Limits and fee of a withdrawal to a bank, in US dollars. */
export interface PayoutTerms {
  min: string;
  /** Absent if there is no upper limit. */
  max?: string;
  /** Taken out of the amount. Absent while the fee isn't known. */
  fee?: string;
}

/** The user's dollars, and how many of them each limit allows. A limit that doesn't exist is absent. */
export interface Allowed {
  balance: string;
  /** The balance without money that a bank could still take back. */
  free?: string;
  /** Amount that can be withdrawn before the day's limit is reached. */
  left?: string;
}

const CENTS = 2;
const dollars = (amount: string) => amountText(amount, 'USD', { exact: true });

/** Amount that arrives at the bank. Undefined until the amount covers the fee. */
export function arrivingDollars(amount: string, { fee }: PayoutTerms): string | undefined {
  if (fee === undefined) return undefined;
  const rest = new SafeDecimal(amount || 0).sub(fee);
  return rest.gt(0) ? rest.toString() : undefined;
}

/** Rounds down to whole cents, and never goes below 0. Trades leave fractions of cents, which no bank pays. */
const wholeCents = (amount: SafeDecimal) => SafeDecimal.max(amount, 0).toDP(CENTS, SafeDecimal.ROUND_DOWN).toString();

export function mostDollars({ max }: PayoutTerms, { balance, free, left }: Allowed): string {
  const limits = [balance, free, left, max].filter((limit) => limit !== undefined);
  const least = limits.map((limit) => new SafeDecimal(limit)).reduce((one, other) => SafeDecimal.min(one, other));
  return wholeCents(least);
}

/** Part of the balance that a bank could still take back. */
export const heldDollars = ({ balance, free = balance }: Allowed): string =>
  wholeCents(new SafeDecimal(balance).sub(SafeDecimal.max(free, 0)));

/** Whether an amount is just some cents that a purchase has left over. Nobody withdraws those. */
export const isLeftover = (amount: string): boolean => new SafeDecimal(amount).lt(1);

/**
 * Whether the day's limit is what keeps dollars back: without it, more could leave. With `wouldSell`, a limit that is
 * used up counts too: what a sale of coins brings would have to stay.
 */
export function isDayLimited(terms: PayoutTerms, { left, ...allowed }: Allowed, wouldSell = false): boolean {
  if (left === undefined) return false;
  return (wouldSell && isLeftover(left)) || mostDollars(terms, { ...allowed, left }) !== mostDollars(terms, allowed);
}

/**
 * Tells why an amount can't be withdrawn, if so. The tightest limit isn't always the one to name: the user first hears
 * what they have.
 */
export function wrongDollars(amount: string, terms: PayoutTerms, allowed: Allowed, $st: Translate): string | undefined {
  const { min, max } = terms;
  const wanted = new SafeDecimal(amount || 0);
  const isAbove = (limit: string | undefined) => limit !== undefined && wanted.gt(limit);
  const most = dollars(mostDollars(terms, allowed));
  if (!wanted.gt(0)) return $st('usd_withdraw_no_amount');
  if (isAbove(allowed.balance)) return $st('not_enough_balance');
  if (isAbove(allowed.free)) return $st('usd_withdraw_held', { most });
  if (isAbove(allowed.left)) return $st('usd_withdraw_day_limit', { most });
  if (isAbove(max)) return $st('usd_withdraw_above_max', { most });
  if (wanted.lt(min)) return $st('usd_withdraw_below_min', { min: dollars(min) });
  return terms.fee === undefined || arrivingDollars(amount, terms)
    ? undefined
    : $st('usd_withdraw_below_fee', { fee: dollars(terms.fee) });
}

/** Currencies for which coins are sold. USDT, in turn, is easily sold for dollars. */
const DOLLARS = ['USD', 'USDT'];

/** Whether there is enough of a coin for an order that sells it for dollars. */
export const canBeSold = (
  { base, available, USDPrice }: Pick<BalanceCurrencyRow, 'base' | 'available' | 'USDPrice'>,
  markets: SymbolData,
): boolean =>
  DOLLARS.some((quote) => {
    const market = getSymbolData(base, quote, markets);
    const has = new SafeDecimal(available);
    if (!market || has.lte(0)) return false;
    const { amount, cost } = market.limit ?? {};
    return has.gte(amount?.min ?? 0) && (USDPrice === undefined || has.mul(USDPrice).gte(cost?.min ?? 0));
  });
