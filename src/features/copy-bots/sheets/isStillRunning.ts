import { firstValueFrom } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { toast, toastError } from '@/ui/overlays/toast';

/**
 * Whether a bot can be copied at this moment. Asked before a coin is changed to pay for that: nobody sells theirs for a bot
 * that has ended since they opened its page. What speaks against it has been told.
 */
export async function isStillRunning(bot: WireCopyBot, $st: Translate): Promise<boolean> {
  try {
    const { order_status } = await firstValueFrom(copyTradeReads.queryOrderFeedListTradingBotOrder(bot, true));
    if (order_status === BotOrderStatus.open) return true;
    toast($st('bot_order_detail_closed_title'));
  } catch (failure) {
    toastError(failure);
  }
  return false;
}
