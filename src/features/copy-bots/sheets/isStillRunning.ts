import { firstValueFrom } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { toast, toastError } from '@/ui/overlays/toast';

/**
 * Whether a bot can still be copied. It may have stopped since its page was opened, and then no coins may be changed
 * for a copy. If it can't be copied, the user has been told why.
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
