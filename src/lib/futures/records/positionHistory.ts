import { useCallback } from 'react';
import { map, type Observable, tap } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import { refreshAccountDetail } from '../account/futuresAccount';
import { FuturesApi } from '../api/futuresApi';
import { useOwnPages } from '../useOwnPages';
import type { FuturePositionFlag } from '../wireFutures';
import type { MarginTransfer } from '../wireFuturesRequests';
import { type PastPosition, toPastPosition } from './pastPosition';
import { timePage } from './timePages';

interface PositionHistory {
  symbol?: string;
  /** Way in which the listed positions ended; all positions are listed where none is given. */
  positionFlag?: FuturePositionFlag;
  /** Start of the time span, in milliseconds. */
  startTime?: number;
  endTime?: number;
  limit?: number;
}

const positionId = ({ position_id: id }: PastPosition) => id;

/** Positions that have ended, newest first, for `CommonRefreshList`. */
export function usePositionHistory(options: PositionHistory = {}): ListSource<PastPosition> {
  const { symbol, positionFlag: position_flag, startTime: start_time, endTime, limit = 12 } = options;
  const read = useCallback(
    (end?: string) => {
      const end_time = end ? Number(end) : endTime;
      const answer = FuturesApi.queryHistoryPositions({ limit, symbol, start_time, end_time, position_flag }).pipe(
        map(({ positions = [] }) => positions.map(toPastPosition)),
      );
      return timePage(answer, { limit, end, timeOf: ({ updated_time, created_time }) => updated_time ?? created_time });
    },
    [limit, symbol, start_time, endTime, position_flag],
  );
  return useOwnPages(read, positionId);
}

/** Adds margin to a position that has its own, or takes some out. */
export const transferFuturesMargin = (transfer: Omit<MarginTransfer, 'client_id'>): Observable<unknown> =>
  FuturesApi.futuresMarginTransfer({ ...transfer, client_id: String(Date.now()) }).pipe(tap(refreshAccountDetail));
