import { EMPTY, expand, forkJoin, map, type Observable, reduce } from 'rxjs';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { DCAutoApi } from '@/lib/earn/dualAutoCalls';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { DualOrderFilterType } from '@/lib/earn/wireDual';
import { coinDeposits } from '../api/coinDeposits';
import type { TradeAPI } from '../api/TradeAPI';
import { ARBITRAGE } from './blockers';

const RETRIES = 2;
const PAGE = 20;

const retried = <T>(name: string, read: () => Observable<T>) =>
  requestWithRetry(read, { name, maxRetryCount: RETRIES });

/** Coins that the user lends out. */
export const lendingPositions = () =>
  retried('useLendingPositions', coinDeposits.queryFMPositions).pipe(
    map((positions) => positions.filter(({ total }) => !new SafeDecimal(total).isZero())),
  );

/** Number of running arbitrage bots. */
export const countArbitrage = (api: Pick<TradeAPI, 'getMarketBotOrdersCountByStatus'>): Observable<number> =>
  forkJoin(ARBITRAGE.map((orderType) => api.getMarketBotOrdersCountByStatus({ status: 'running', orderType }))).pipe(
    map((counts) => counts.reduce((sum, count) => sum + count, 0)),
  );

const countPlans = (): Observable<number> => {
  const read = (token?: string) => retried('useStructureOrderCount_auto', () => DCAutoApi.records(token));
  return read().pipe(
    expand(({ has_more, next_token }) => (has_more && next_token ? read(next_token) : EMPTY)),
    reduce((sum, { list }) => sum + list.length, 0),
  );
};

const countInvestments = (): Observable<number> => {
  const read = (end_time: number) =>
    retried('useStructureOrderCount_manaul', () =>
      DCMV2.queryInvestRecordsV2({ filter: DualOrderFilterType.OPEN, limit: PAGE, end_time }),
    );
  return read(now()).pipe(
    expand(({ has_more, records }) => {
      const last = records.at(-1);
      return has_more && last ? read(last.create_time - 1) : EMPTY;
    }),
    reduce((sum, { records }) => sum + records.length, 0),
  );
};

/** Number of open dual investments, those of plans included. */
export const countStructured = (): Observable<number> =>
  forkJoin([countPlans(), countInvestments()]).pipe(map(([plans, investments]) => plans + investments));

/**
 * A live list of bots or orders that must end before a move. Its data stays after a failure, but may then be out of
 * date.
 */
export interface Obstacles {
  data?: readonly unknown[];
  failure?: unknown;
}

/** Counts of everything that must end before a move. Nothing while any count is unsure: the move can't be undone. */
export function moveCounts(bots: Obstacles, orders: Obstacles, others: readonly (number | undefined)[]) {
  const [lendingCount, fsaCount, structureCount] = others;
  if (!bots.data || !orders.data || bots.failure || orders.failure) return undefined;
  if (lendingCount === undefined || fsaCount === undefined || structureCount === undefined) return undefined;
  return { botCount: bots.data.length, manualCount: orders.data.length, lendingCount, fsaCount, structureCount };
}
