import type { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireAmount } from '@/lib/trade/wireRecords';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    CopyPostDetailPage: {
      feed_id: string;
      /** As the list had it, to be seen at once. */
      item?: WireFeedPost;
      /** The way to the bot is left out where people come from there. */
      isShowBotOverView?: boolean;
      /** They want to answer it. */
      needToScrollToComment?: boolean;
    };
    /** `qv_order_id`: the user's own bot; in a discussion the one that is talked about, as `copy_from` is always. */
    CopyPostPublishPage: {
      action: OrderFeedAction;
      qv_order_id: string;
      qv_order_type: ExchangeOrderType;
      copy_from: string;
      action_id?: string;
      investment_amount?: WireAmount;
      currency?: string;
      showTopTips?: boolean;
    };
    CopyPostUnPublishListPage: { qv_order_id: string; qv_order_type: ExchangeOrderType };
    BotFeedListPage: { qv_order_id: string; qv_order_type: ExchangeOrderType };
  }
}
