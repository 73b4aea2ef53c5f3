import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { CopyBotTab } from './routes';

type BotToOpen = Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type' | 'is_copy_trade'>;

/** Opens the page of a bot. If the user has copied the bot, the tab with their copies comes first. */
export const openCopyBot = (
  { qv_order_id, qv_order_type, is_copy_trade }: BotToOpen,
  from: string,
  tab: CopyBotTab = is_copy_trade ? CopyBotTab.own : CopyBotTab.bot,
): void =>
  navigate(MainRouterName.BotFeedDetail, {
    qvOrderId: qv_order_id,
    qvOrderType: qv_order_type,
    defaultIndex: tab,
    from,
  });
