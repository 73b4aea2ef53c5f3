import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { now } from '@/lib/common/serverTime';
import { nextBuyOf } from './nextBuyOf';
import { type AnyRecurringBuy, isPaused } from './recurringBot';

/** What a bot buys next, and in how long, or that it rests. */
export function useNextBuy(bot: AnyRecurringBuy, isActive: boolean): string {
  const $st = useStr();
  return useEverySecond(
    () => (isPaused(bot) ? $st('sr_order_rebalance_unabled') : nextBuyOf(bot, now(), $st)),
    isActive,
  );
}
