import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { GridCopySheet } from './GridCopySheet';
import { RecurringCopySheet } from './RecurringCopySheet';

/** Asks how much goes into a copy of the bot. */
export function useCopySheet(): (bot: WireCopyBot) => void {
  const sheet = useAppSheet();
  return (bot) => {
    const Content = bot.params?.interval === undefined ? GridCopySheet : RecurringCopySheet;
    sheet.present(StackBottomSheetType.custom, <Content bot={bot} />, ['85%'], { enableContentPanningGesture: false });
  };
}
