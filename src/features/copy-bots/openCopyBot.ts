import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { CopyBotTab } from './routes';

type BotToOpen = Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type' | 'cate_type' | 'is_copy_trade'>;

/** Whether a bot is a grid of the category "eb". Such grids have no page. */
export const checkIsGridV4Eb = (type: ExchangeOrderType, category: string | undefined): boolean =>
  category === 'eb' && (type === ExchangeOrderType.gridV4 || type === ExchangeOrderType.gridV5);

/** Opens the page of a bot, if it has one. If the user has copied the bot, the tab with their copies comes first. */
export function openCopyBot(
  { qv_order_id, qv_order_type, cate_type, is_copy_trade }: BotToOpen,
  from: string,
  tab: CopyBotTab = is_copy_trade ? CopyBotTab.own : CopyBotTab.bot,
): void {
  if (checkIsGridV4Eb(qv_order_type, cate_type)) return;
  navigate(MainRouterName.BotFeedDetail, {
    qvOrderId: qv_order_id,
    qvOrderType: qv_order_type,
    defaultIndex: tab,
    from,
  });
}
