import { amountText } from '../../common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { isSet } from '../isSet';

/** How much of a leveraged token people may have, in the quote coin. */
export interface LeverageLimits {
  /** The most that one order may spend. */
  quota?: string;
  /** The most that all of it may be worth. */
  accountQuota?: string;
}

interface LeveragedCost {
  /** Absent for other coins, and while they aren't known. */
  leverageCoinInfo?: LeverageLimits;
  /** Tokens that the user has already, and the price that they are counted at. */
  baseTotalBalance?: string;
  price: DecimalInput;
  cost: SafeDecimal;
  quote: string;
  /** A sum that comes to a limit exactly is too much already. */
  isBelow?: boolean;
}

/** What is wrong with a buy of a leveraged token. */
export function leverageQuotaError(buy: LeveragedCost, $st: TextLookup): string | undefined {
  const { leverageCoinInfo: { quota, accountQuota } = {}, cost, quote, isBelow = false } = buy;
  const isOver = (sum: SafeDecimal, limit: string | undefined) =>
    limit !== undefined && isSet(limit) && (isBelow ? sum.gte(limit) : sum.gt(limit));
  if (isOver(cost, quota)) return $st('trade_cost_than_leverage_amount', { amount: amountText(quota, quote) });
  const held = SafeDecimal.mul(buy.baseTotalBalance ?? 0, isSet(buy.price) ? buy.price : 0);
  if (!isOver(held.add(cost), accountQuota)) return undefined;
  return $st('trade_cost_than_leverage_pair_limit', { amount: amountText(accountQuota, quote) });
}
