import { firstValueFrom } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { toast, toastError } from '@/ui/overlays/toast';

/**
 * Whether a bot can be copied at this moment: it may have ended since people opened its page, and nobody's coins are
 * changed for that. What speaks against it has been told.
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
