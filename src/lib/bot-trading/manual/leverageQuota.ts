import { amountText } from '../../common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { isSet } from '../isSet';

/** Limits for buying a leveraged token, in the quote coin. */
export interface LeverageLimits {
  /** Most that one order may spend. */
  quota?: string;
  /** Largest value that all of the user's tokens may have. */
  accountQuota?: string;
}

interface LeveragedCost {
  /** Limits of the token; absent for other coins, and while they aren't known. */
  leverageCoinInfo?: LeverageLimits;
  /** Amount of the token that the user has already; `price` is the price that it is counted at. */
  baseTotalBalance?: string;
  price: DecimalInput;
  cost: SafeDecimal;
  quote: string;
  /** True when a sum that equals a limit is too much already. */
  isBelow?: boolean;
}

/** Error text for a buy of a leveraged token that goes beyond its limits. */
export function leverageQuotaError(buy: LeveragedCost, $st: TextLookup): string | undefined {
  const { leverageCoinInfo: { quota, accountQuota } = {}, cost, quote, isBelow = false } = buy;
  const isOver = (sum: SafeDecimal, limit: string | undefined) => {
    const most = SafeDecimal.known(limit);
    return most !== undefined && (isBelow ? sum.gte(most) : sum.gt(most));
  };
  if (isOver(cost, quota)) return $st('trade_cost_than_leverage_amount', { amount: amountText(quota, quote) });
  const held = SafeDecimal.mul(buy.baseTotalBalance ?? 0, isSet(buy.price) ? buy.price : 0);
  if (!isOver(held.add(cost), accountQuota)) return undefined;
  return $st('trade_cost_than_leverage_pair_limit', { amount: amountText(accountQuota, quote) });
}
