import type { Translate } from '@/core/i18n/translate';
import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import { getSymbolData } from '@/core/market/symbolHooks';
import type { BalanceCurrencyRow } from '@/lib/balances/BalanceHelper';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** US dollars. */
export interface PayoutTerms {
  min: string;
  /** Absent: no upper limit. */
  max?: string;
  /** Comes out of what is withdrawn. Absent while nobody knows it. */
  fee?: string;
}

/** Of the user's dollars, and as far as each limit is there. */
export interface Allowed {
  balance: string;
  /** Without what a bank could still take back. */
  free?: string;
  /** Until the day's limit is reached. */
  left?: string;
}

const CENTS = 2;
const dollars = (amount: string) => amountText(amount, 'USD', { exact: true });

/** What arrives at the bank: nothing is known of it until there is an amount that covers the fee. */
export function arrivingDollars(amount: string, { fee }: PayoutTerms): string | undefined {
  if (fee === undefined) return undefined;
  const rest = new SafeDecimal(amount || 0).sub(fee);
  return rest.gt(0) ? rest.toString() : undefined;
}

/** Never below 0, and no fractions of cents: trades leave some, and no bank pays them. */
const wholeCents = (amount: SafeDecimal) => SafeDecimal.max(amount, 0).toDP(CENTS, SafeDecimal.ROUND_DOWN).toString();

export function mostDollars({ max }: PayoutTerms, { balance, free, left }: Allowed): string {
  const limits = [balance, free, left, max].filter((limit) => limit !== undefined);
  const least = limits.map((limit) => new SafeDecimal(limit)).reduce((one, other) => SafeDecimal.min(one, other));
  return wholeCents(least);
}

/** Of the balance, what a bank could still take back. */
export const heldDollars = ({ balance, free = balance }: Allowed): string =>
  wholeCents(new SafeDecimal(balance).sub(SafeDecimal.max(free, 0)));

/** Cents that a purchase leaves over are no sum that anybody withdraws. */
export const isLeftover = (amount: string): boolean => new SafeDecimal(amount).lt(1);

/** Why so much can't leave. The tightest limit isn't always the one to name: people first hear what they have. */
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

/** Coins are sold for one of these, and USDT is easily sold for dollars. */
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
