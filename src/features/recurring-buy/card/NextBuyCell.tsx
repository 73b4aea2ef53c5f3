import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { OrderCardItem } from '@/features/bots';
import { now } from '@/lib/common/serverTime';
import { nextBuyOf } from '../nextBuyOf';
import { type AnyRecurringBuy, isPaused } from '../recurringBot';
import { recurringIds } from '../testIds';

/** What the bot buys next, and in how long. */
export function NextBuyCell({ bot, visible }: { bot: AnyRecurringBuy; visible: boolean }) {
  const $st = useStr();
  const rests = isPaused(bot);
  const next = useEverySecond(() => (rests ? $st('sr_order_rebalance_unabled') : nextBuyOf(bot, now(), $st)), visible);
  return (
    <OrderCardItem
      testID={recurringIds.nextBuy}
      title={$st('copy_bot_enhanced_aip_next_buy_in')}
      value={next}
      isRunning={bot.isRunning}
    />
  );
}
