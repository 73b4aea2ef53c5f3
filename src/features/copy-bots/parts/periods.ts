import type { Translate } from '@/core/i18n/translate';
import { RobotProfitFilterTimeType } from '@/lib/trade/wireCopyTrade';

export const PERIODS = [
  { period: RobotProfitFilterTimeType['7D'], title: 'copy_period_7d', days: 7 },
  { period: RobotProfitFilterTimeType['24H'], title: 'copy_period_24h', days: 1 },
] as const;

/**
 * Text for the time in which a bot earned its return in the ranking: the period, or the bot's age if that is shorter.
 */
export function periodText(period: RobotProfitFilterTimeType, age: number, $st: Translate): string {
  const { title, days } = PERIODS.find((each) => each.period === period) ?? PERIODS[0];
  return age < days ? $st('copy_in_days', { days: age }) : $st(title);
}
