/*
 * Reads a bot's terms behind a progress display and then presents the sheet that fits its type:
 * one for recurring purchases, one for the rest. The sheet gets the bot that the reading returned,
 * not the one that was passed in. If the reading returns nothing or fails, a toast says so and no
 * sheet opens.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { GridCopySheet } from './GridCopySheet';
import { RecurringCopySheet } from './RecurringCopySheet';
import { notPreparedText } from './startCopy';

/** Opens the sheet that copies a bot, once the bot's terms have been read. */
export function useCopySheet(): (bot: WireCopyBot) => void {
  const sheet = useAppSheet();
  const api = useTradeAPI();
  const $st = useStr();
  const open = (bot: WireCopyBot) => {
    const Content = bot.qv_order_type === ExchangeOrderType.enhanced_aip ? RecurringCopySheet : GridCopySheet;
    sheet.present(StackBottomSheetType.custom, <Content bot={bot} />, ['85%'], { enableContentPanningGesture: false });
  };
  return (bot) =>
    void ProgressHud.during(api.readTerms(bot)).subscribe({
      next: (told) => (told ? open(told) : toast($st('copy_bot_enhanced_aip_duration_error'))),
      // The texts for an order that couldn't be prepared come first; other failures have none
      // there and get the general text.
      error: (failure) => toast(notPreparedText(failure, $st) ?? formatterToString(failure)),
    });
}
