/*
 * Reads a bot's transfers page by page: `read` fetches the page that belongs to a token, and
 * `useTokenPages` gets it together with `idOf`.
 */
import { useCallback } from 'react';
import { map } from 'rxjs';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { ListSource } from '@/lib/common/listSource';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { BotName } from '@/lib/trade/api/botCalls';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import type { TransferType } from '@/lib/trade/wireBotSettings';

const idOf = ({ transfer_id }: WireTransferRecord) => transfer_id;

/** Completed transfers of one type into and out of a bot, newest first. */
export function useTransferRecords(
  { orderType, orderId }: BotName,
  type: TransferType,
): ListSource<WireTransferRecord> {
  const api = useTradeAPI();
  // Records are filtered after their page has arrived, so a page may come out short or empty and
  // still carry a token for the next one. The function stays the same until one of its
  // dependencies changes.
  const read = useCallback(
    (page_token?: string) =>
      api.queryTransferRecordV2({ orderType, orderId, type, page_token }).pipe(
        map(({ orders, nextPageToken }) => ({
          items: orders.filter(({ status }) => status === 'success'),
          nextPageToken: nextPageToken ?? undefined,
        })),
      ),
    [api, orderType, orderId, type],
  );
  return useTokenPages({ read, idOf });
}
