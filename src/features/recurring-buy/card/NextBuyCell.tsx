/*
 * Shows the next buy as one cell of a card. The text comes from useNextBuy, which gets the card's
 * visibility; RecurringCardBody mounts the cell for running bots, so an ended one has no
 * countdown.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { OrderCardItem } from '@/features/bots';
import type { AnyRecurringBuy } from '../recurringBot';
import { recurringIds } from '../testIds';
import { useNextBuy } from '../useNextBuy';

/** Cell with the bot's next buy and the time until then. */
export function NextBuyCell({ bot, visible }: { bot: AnyRecurringBuy; visible: boolean }) {
  const $st = useStr();
  return (
    <OrderCardItem
      testID={recurringIds.nextBuy}
      title={$st('copy_bot_enhanced_aip_next_buy_in')}
      value={useNextBuy(bot, visible)}
      isRunning={bot.isRunning}
    />
  );
}
