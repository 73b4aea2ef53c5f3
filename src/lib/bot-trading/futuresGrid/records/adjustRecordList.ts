/*
 * Fetches the change records of one bot a page at a time. The request function builds the call for
 * a single page, and the hook narrows it to a function of the page token alone and leaves the
 * paging to useRecordPages.
 */
import { useCallback } from 'react';
import type { ListSource } from '../../../common/listSource';
import { botUrl } from '../../../trade/api/botCalls';
import { authorized } from '../../../trade/api/calls';
import type { FuturesGridType } from '../../../trade/api/futuresGridCalls';
import type { WirePage } from '../../../trade/wireBotAnswers';
import type { WireAdjustRecord } from '../../../trade/wireFuturesGrid';
import { type Keyed, useRecordPages } from './useRecordPages';

const PAGE = 10;

/**
 * An empty token is turned into undefined, so it counts as no token.
 */
export const adjustRecordListAPI = (orderId: string, orderType: FuturesGridType, page_token?: string, limit = PAGE) =>
  authorized.get<WirePage<WireAdjustRecord> | null>(botUrl({ orderId, orderType }, 'adjust_record_list', true), {
    limit,
    page_token: page_token || undefined,
  });

/** Changes of a bot since its start, the latest first, for `CommonRefreshList`. */
export function useAdjustRecordList(orderId: string, orderType: FuturesGridType): ListSource<Keyed<WireAdjustRecord>> {
  // The callback keeps its identity until orderId or orderType changes.
  return useRecordPages(
    useCallback((pageToken?: string) => adjustRecordListAPI(orderId, orderType, pageToken), [orderId, orderType]),
  );
}
