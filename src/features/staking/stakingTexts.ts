import { DateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import type { StakedProduct } from '@/core/staking/useStakedCoins';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { type ActiveStakeRecord, isOver } from '@/lib/earn/stakingFigures';

/** Term of a product, such as "30 days", or that it has none. */
export const periodText = ($st: Translate, days: number): string =>
  days === 0 ? $st('fm_staking_demand_deposit') : $st('fm_staking_period_day', { day: days });

/**
 * Term of a product in which the user has coins, and whether rewards wait there. Unclaimed rewards are easily forgotten
 * once the stake is out.
 */
export const holdingText = ($st: Translate, { period, unclaimed }: StakedProduct): string =>
  new SafeDecimal(cutAmount(unclaimed)).gt(0)
    ? $st('staking_with_rewards', { period: periodText($st, period) })
    : periodText($st, period);

/** Writes a yearly rate, which comes as a fraction, such as "3.2%". */
export const rateText = (rate: string): string => percentText(SafeDecimal.mul(rate, 100));

/** Cuts an amount to 8 decimals, the most that is shown of staked coins and their rewards. */
export const cutAmount = (amount: string | undefined): string | undefined =>
  SafeDecimal.known(amount)?.toDP(8, SafeDecimal.ROUND_DOWN).toString();

export const coinText = (amount: string | undefined, coin: string): string =>
  amountText(cutAmount(amount), coin, { exact: true });

/** Time that is left until `end`; undefined once that has passed. */
export function remainTime($st: Translate, end: number | undefined, now: number): string | undefined {
  if (end === undefined || end <= now) return undefined;
  const { day, hour } = DateFormatter.getFormatTimeLasting(end - now);
  if (day > 0) return $st('fm_redeem_sheet_left_days', { day });
  return hour > 0 ? $st('fm_redeem_sheet_left_hours', { hour }) : $st('fm_redeem_sheet_almost_times_up');
}

/** Tells how much of its term a stake has left. */
export function stakeTimeText($st: Translate, stake: ActiveStakeRecord, now: number): string {
  if (stake.days === 0) return $st('fm_staking_demand_maturity');
  if (isOver(stake, now)) return $st('fm_redeem_sheet_times_up');
  return remainTime($st, stake.maturity, now) ?? '';
}

/** Names a stake by amount and time left, for screen readers: they can't see its columns. */
export const stakeName = ($st: Translate, stake: ActiveStakeRecord, now: number): string =>
  `${coinText(stake.amount, stake.coin)}, ${stakeTimeText($st, stake, now)}`;
