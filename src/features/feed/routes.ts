import type { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireAmount } from '@/lib/trade/wireRecords';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    CopyPostDetailPage: {
      feed_id: string;
      /** The post as the list had it, to show it at once. */
      item?: WireFeedPost;
      /** Shows the post's bot. False for users who come from the bot's page. */
      isShowBotOverView?: boolean;
      /** The user wants to write a comment. */
      needToScrollToComment?: boolean;
    };
    /**
     * Page that writes a post about a bot. `copy_from` is the bot that is discussed. `qv_order_id` is the user's own
     * copy of that bot or, in a discussion, the discussed bot itself.
     */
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
