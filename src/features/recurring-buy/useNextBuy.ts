import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { now } from '@/lib/common/serverTime';
import { nextBuyOf } from './nextBuyOf';
import { type AnyRecurringBuy, isPaused } from './recurringBot';

/** Text for a bot's next buy and the time until then, or that the bot is paused. */
export function useNextBuy(bot: AnyRecurringBuy, isActive: boolean): string {
  const $st = useStr();
  return useEverySecond(
    () => (isPaused(bot) ? $st('sr_order_rebalance_unabled') : nextBuyOf(bot, now(), $st)),
    isActive,
  );
}
