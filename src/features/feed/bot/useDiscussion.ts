/*
 * Gives the discussion of a bot as a paged list, by handing `useFeedPages` a reader for one page
 * and a way to tell posts apart.
 */
import { useCallback } from 'react';
import { useAppSelector } from '@/core/store/AppState';
import type { BotId } from '@/lib/trade/api/copyTradeReads';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { useFeedPages } from '../posts/useFeedPages';

export const idOfPost = ({ feed_id }: WireFeedPost): string => feed_id;

/** Posts about a bot: the pinned ones first, then the newest. */
export function useDiscussion({ qv_order_id, qv_order_type }: BotId) {
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  // The reader stays the same function between renders until the bot or the sign-in state changes.
  // Without a token it asks for the first page.
  const read = useCallback(
    (token?: string) => feedCalls.queryOrderDiscussListByOrderId({ qv_order_id, qv_order_type }, isSignedIn, token),
    [qv_order_id, qv_order_type, isSignedIn],
  );
  return useFeedPages({ read, idOf: idOfPost });
}
