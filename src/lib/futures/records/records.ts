import { useCallback } from 'react';
import { map, type Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { AccountTradeType, hosts } from '@/lib/common/dependency';
import type { ListSource } from '@/lib/common/listSource';
import { Network } from '@/lib/common/Network';
import { useAnswer } from '@/lib/common/streamHooks';
import { passEmptyPages, type TokenPage } from '@/lib/common/useTokenPages';
import { FuturesApi } from '../api/futuresApi';
import { nextCursor, requestWithSignV2 } from '../api/request';
import { useOwnPages } from '../useOwnPages';
import { TransferStatus } from '../wireFutures';
import type { WireCursorPage, WireFundingPayment, WireFuturesTransfer, WireTrialRecord } from '../wireFuturesRecords';
import { timePage } from './timePages';

const PAGE = 10;

interface Named {
  id: string;
}
const idOf = ({ id }: Named) => id;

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
  Network.get({ url: `${hosts().walletApiHost}/transfer_records/`, data: query, authType: AuthType.AccessAndSpot });

const queryTrials = (query: TimeQuery): Observable<{ records?: WireTrialRecord[] }> =>
  requestWithSignV2({ api: '/trial/all_records', method: 'GET', query });

const queryFundings = (
  query: RecordsOf & { accountType: AccountTradeType; limit: number; page_cursor?: string },
): Observable<WireCursorPage & { fundings?: WireFundingPayment[] }> =>
  requestWithSignV2({ api: '/trade/funding_fee', method: 'GET', query, accountType: query.accountType });

const each = () => true;

/** A list that goes back in time from record to record. */
function useTimeRecords<T extends Named>(
  query: (query: TimeQuery) => Observable<{ records?: T[] }>,
  timeOf: (record: T) => number,
  { symbol, coin, start_time }: RecordsOf,
  keep: (record: T) => boolean = each,
): ListSource<T> {
  const read = useCallback(
    (first?: string) => {
      const page = (end?: string): Observable<TokenPage<T>> => {
        const answer = query({ symbol, coin, start_time, limit: PAGE, end_time: end ? Number(end) : undefined });
        // What is left out counts: a page can be full and still show little.
        return timePage(answer.pipe(map(({ records = [] }) => records)), { limit: PAGE, end, timeOf }).pipe(
          map(({ items, nextPageToken }) => ({ items: items.filter(keep), nextPageToken })),
        );
      };
      return passEmptyPages(page, first);
    },
    [query, timeOf, keep, symbol, coin, start_time],
  );
  return useOwnPages(read, idOf);
}

const timeOfTransfer = ({ timestamp }: WireFuturesTransfer) => timestamp;
const timeOfTrial = ({ create_time }: WireTrialRecord) => create_time;
const hasMoved = ({ status }: WireFuturesTransfer) => status !== TransferStatus.FAILED;

/** Transfers into the account and out of it, without those that failed. All lists here are for `CommonRefreshList`. */
export const useTransferRecord = (of: RecordsOf = {}): ListSource<WireFuturesTransfer> =>
  useTimeRecords(queryTransfers, timeOfTransfer, of, hasMoved);

/** What the exchange has lent to try contracts with. */
export const useTrialRecord = (of: RecordsOf = {}): ListSource<WireTrialRecord> =>
  useTimeRecords(queryTrials, timeOfTrial, of);

interface Fundings extends RecordsOf {
  accountType?: AccountTradeType;
  limit?: number;
}

/** What was paid or received for holding positions. */
export function useFundingFeeRecord(options: Fundings = {}): ListSource<WireFundingPayment> {
  const { accountType = AccountTradeType.trader, limit = PAGE, symbol, coin, start_time } = options;
  const read = useCallback(
    (page_cursor?: string) =>
      queryFundings({ accountType, page_cursor, limit, symbol, coin, start_time }).pipe(
        map((page) => ({ items: page.fundings ?? [], nextPageToken: nextCursor(page) })),
      ),
    [accountType, limit, symbol, coin, start_time],
  );
  return useOwnPages(read, idOf);
}

/** What holding a contract has cost: for `Loaded`. */
export const useFuturesHistoryRates = (symbol: string) =>
  useAnswer(symbol, () => FuturesApi.getFutureHistoryRates({ symbol }).pipe(map(({ rates = [] }) => rates)));
