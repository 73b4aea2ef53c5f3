import { useCallback } from 'react';
import { map, type Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { AccountTradeType, hosts } from '@/lib/common/dependency';
import type { ListSource } from '@/lib/common/listSource';
import { Network } from '@/lib/common/Network';
import { useAnswer } from '@/lib/common/streamHooks';
import type { TokenPage } from '@/lib/common/useTokenPages';
import { FuturesApi } from '../api/futuresApi';
import { nextCursor, requestLists } from '../api/request';
import { recordId, useOwnPages } from '../useOwnPages';
import { TransferStatus } from '../wireFutures';
import type { WireCursorPage, WireFundingPayment, WireFuturesTransfer, WireTrialRecord } from '../wireFuturesRecords';
import { timePage } from './timePages';

const PAGE = 10;

interface RecordsOf {
  symbol?: string;
  coin?: string;
  start_time?: number;
}

interface TimeQuery extends RecordsOf {
  limit: number;
  end_time?: number;
}

const queryTransfers = (query: TimeQuery): Observable<{ records?: WireFuturesTransfer[] }> =>
  Network.get<{ records?: WireFuturesTransfer[] } | undefined>({
    url: `${hosts().walletApiHost}/transfer_records/`,
    data: query,
    authType: AuthType.AccessAndSpot,
  }).pipe(map((answer = {}) => answer));

const queryTrials = (query: TimeQuery): Observable<{ records?: WireTrialRecord[] }> =>
  requestLists({ api: '/trial/all_records', method: 'GET', query });

const queryFundings = (
  query: RecordsOf & { accountType: AccountTradeType; limit: number; page_cursor?: string },
): Observable<WireCursorPage & { fundings?: WireFundingPayment[] }> =>
  requestLists({ api: '/trade/funding_fee', method: 'GET', query, accountType: query.accountType });

const each = () => true;

/** A list that is read backwards in time, each page from the last record on. */
function useTimeRecords<T extends { id?: string }>(
  query: (query: TimeQuery) => Observable<{ records?: T[] }>,
  timeOf: (record: T) => number,
  { symbol, coin, start_time }: RecordsOf,
  keep: (record: T) => boolean = each,
): ListSource<T> {
  const read = useCallback(
    (end?: string): Observable<TokenPage<T>> => {
      const answer = query({ symbol, coin, start_time, limit: PAGE, end_time: end ? Number(end) : undefined });
      // Records that are left out still fill a page: a full page can show few of them.
      return timePage(answer.pipe(map(({ records = [] }) => records)), { limit: PAGE, end, timeOf }).pipe(
        map(({ items, nextPageToken }) => ({ items: items.filter(keep), nextPageToken })),
      );
    },
    [query, timeOf, keep, symbol, coin, start_time],
  );
  return useOwnPages(read, recordId);
}

const timeOfTransfer = ({ timestamp }: WireFuturesTransfer) => timestamp;
const timeOfTrial = ({ create_time }: WireTrialRecord) => create_time;
const hasMoved = ({ status }: WireFuturesTransfer) => status !== TransferStatus.FAILED;

/** Transfers into the account and out of it, without those that failed, for `CommonRefreshList`. */
export const useTransferRecord = (of: RecordsOf = {}): ListSource<WireFuturesTransfer> =>
  useTimeRecords(queryTransfers, timeOfTransfer, of, hasMoved);

/** Money that the exchange has lent the user to try contracts with, for `CommonRefreshList`. */
export const useTrialRecord = (of: RecordsOf = {}): ListSource<WireTrialRecord> =>
  useTimeRecords(queryTrials, timeOfTrial, of);

interface Fundings extends RecordsOf {
  accountType?: AccountTradeType;
  limit?: number;
}

/** Funding fees that the user has paid or received for holding positions, for `CommonRefreshList`. */
export function useFundingFeeRecord(options: Fundings = {}): ListSource<WireFundingPayment> {
  const { accountType = AccountTradeType.trader, limit = PAGE, symbol, coin, start_time } = options;
  const read = useCallback(
    (page_cursor?: string) =>
      queryFundings({ accountType, page_cursor, limit, symbol, coin, start_time }).pipe(
        map((page) => ({ items: page.fundings ?? [], nextPageToken: nextCursor(page) })),
      ),
    [accountType, limit, symbol, coin, start_time],
  );
  return useOwnPages(read, recordId);
}

/** Past funding rates of a contract, for `Loaded`. */
export const useFuturesHistoryRates = (symbol: string) =>
  useAnswer(symbol, () => FuturesApi.getFutureHistoryRates({ symbol }).pipe(map(({ rates = [] }) => rates)));
