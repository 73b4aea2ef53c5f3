import type { getFeedContentListContentType, PostOrderParams, WireContent } from '@/lib/trade/wireExperts';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    KolPage: { kolUserId: string };
    /** Page of a post or signal. Without `item`, it loads by its id. */
    IdeaDetailPage: { type: getFeedContentListContentType; content_id: string; item?: WireContent };
    /** Page that writes a post. `attached` is attached to the post from the start. */
    ContentPostPage: { attached?: PostOrderParams } | undefined;
    /** Page that chooses a bot for a post. `setSelectBot` is called as the page closes. */
    ContentPostChooseBotList: { setSelectBot: (order: PostOrderParams) => void };
  }
}
