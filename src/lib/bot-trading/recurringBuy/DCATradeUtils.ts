import { WEEK_IN_SECONDS } from '@/lib/common/durations';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { AipLimit } from '../../trade/api/gridChecks';
import type { TextLookup } from '../../trade/serverErrors/serviceError';

const { ROUND_CEIL } = SafeDecimal;

/** Sums of a recurring buy, and the balance that pays for it. */
export interface BuysToCheck {
  perVolume: DecimalInput;
  /** Time between two buys, in seconds. */
  interval: number;
  minCost: DecimalInput;
  /** Balance in the quote coin. */
  balance: DecimalInput;
  /** Decimals of a sum. */
  precision: number;
}

/** Cost of all buys in a week. Multiplied before it is divided, or a hundredth goes missing. */
const getInvestPerWeek = ({ perVolume, interval, precision }: Omit<BuysToCheck, 'minCost' | 'balance'>): SafeDecimal =>
  NumberCommonUtils.formatterDecimal(new SafeDecimal(perVolume).mul(WEEK_IN_SECONDS).div(interval), precision);

/** Rules of recurring buys. Sums are decimal texts. */
export const DCATradeUtils = {
  getInvestPerWeek,

  /** Smallest sum of a buy, as the service names it; undefined while it isn't known. */
  getMinCost(limits: Partial<AipLimit> | undefined, precision: number): string | undefined {
    return SafeDecimal.known(limits?.cost?.min)?.toDP(precision, ROUND_CEIL).toString();
  },

  /** Text of the first error; undefined when there is none. */
  checkCreateOrder(buys: BuysToCheck, $st: TextLookup): string | undefined {
    const perVolume = new SafeDecimal(buys.perVolume);
    if (perVolume.isZero()) return $st('aip_investment_per_volume_null');
    if (perVolume.lt(buys.minCost)) return $st('aip_per_volume_small_than_min_cost');
    if (getInvestPerWeek(buys).gt(buys.balance)) return $st('aip_balance_not_enough_to_spend_a_week');
    return perVolume.gt(buys.balance) ? $st('trading_aip_usdt_not_enough') : undefined;
  },
};
