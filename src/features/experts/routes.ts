import type { getFeedContentListContentType, PostOrderParams, WireContent } from '@/lib/trade/wireExperts';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    KolPage: { kolUserId: string };
    /** Without `item` it is loaded by its id. */
    IdeaDetailPage: { type: getFeedContentListContentType; content_id: string; item?: WireContent };
    /** `attached`: what the post has from the start. */
    ContentPostPage: { attached?: PostOrderParams } | undefined;
    /** `setSelectBot` is told once the page has gone. */
    ContentPostChooseBotList: { setSelectBot: (order: PostOrderParams) => void };
  }
}
