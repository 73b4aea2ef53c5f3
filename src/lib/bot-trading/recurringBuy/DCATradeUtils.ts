import { WEEK_IN_SECONDS } from '@/lib/common/durations';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { AipLimit } from '../../trade/api/gridChecks';
import type { TextLookup } from '../../trade/serverErrors/serviceError';

const { ROUND_CEIL } = SafeDecimal;

/** What a recurring buy spends, and what there is for it. */
export interface BuysToCheck {
  perVolume: DecimalInput;
  /** Seconds. */
  interval: number;
  minCost: DecimalInput;
  /** In the quote coin. */
  balance: DecimalInput;
  /** Decimals of a sum. */
  precision: number;
}

/** What all buys of a week cost. Multiplied first, or a hundredth goes missing. */
const getInvestPerWeek = ({ perVolume, interval, precision }: Omit<BuysToCheck, 'minCost' | 'balance'>): SafeDecimal =>
  NumberCommonUtils.formatterDecimal(new SafeDecimal(perVolume).mul(WEEK_IN_SECONDS).div(interval), precision);

/** The rules of recurring buys. Sums are decimal texts. */
export const DCATradeUtils = {
  getInvestPerWeek,

  /** The least sum of a buy as the service names it; nothing while it hasn't. */
  getMinCost(limits: Partial<AipLimit> | undefined, precision: number): string | undefined {
    return SafeDecimal.known(limits?.cost?.min)?.toDP(precision, ROUND_CEIL).toString();
  },

  /** What is wrong first; nothing when all is well. */
  checkCreateOrder(buys: BuysToCheck, $st: TextLookup): string | undefined {
    const perVolume = new SafeDecimal(buys.perVolume);
    if (perVolume.isZero()) return $st('aip_investment_per_volume_null');
    if (perVolume.lt(buys.minCost)) return $st('aip_per_volume_small_than_min_cost');
    if (getInvestPerWeek(buys).gt(buys.balance)) return $st('aip_balance_not_enough_to_spend_a_week');
    return perVolume.gt(buys.balance) ? $st('trading_aip_usdt_not_enough') : undefined;
  },
};
