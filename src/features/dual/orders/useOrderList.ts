import { defer, EMPTY, expand, filter, interval, type Observable, reduce, tap } from 'rxjs';
import { useOwnLive } from '@/core/useLive';
import { followByReading, type Live } from '@/lib/common/follow';
import { now } from '@/lib/common/serverTime';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { claimEnd, isOpening, isSettled } from '@/lib/earn/dualFigures';
import { DualOrderFilterType, type WireDualOrder } from '@/lib/earn/wireDual';

const PAGE = 50;
/**
 * How often an investment that opens is read (ms). It usually opens in seconds; after `PATIENCE` it is read less often.
 */
const OPENING_EVERY = 5000;
const PATIENCE = 180_000;
const DUE_EVERY = 60_000;
/**
 * Added to the end of the time range (ms): the exchange's clock is only roughly known, and an investment that has just
 * begun must not be left out.
 */
const AHEAD = 3_600_000;

/** Reads all open investments, however old: each still holds money. */
function queryOpenOrders(): Observable<WireDualOrder[]> {
  const read = (end_time: number) =>
    DCMV2.queryInvestRecordsV2({ filter: DualOrderFilterType.OPEN, limit: PAGE, end_time });
  return defer(() => read(now() + AHEAD)).pipe(
    expand(({ records, has_more }) => {
      const last = records.at(-1);
      return has_more && last ? read(last.create_time - 1) : EMPTY;
    }),
    reduce<{ records: WireDualOrder[] }, WireDualOrder[]>((all, { records }) => [...all, ...records], []),
  );
}

/**
 * Time after which an investment should be read again, since it may have changed by itself (ms). Nothing while it can't
 * change: before its end, or before the time to collect a trial's profit is over.
 */
export function changesEvery(order: WireDualOrder, moment: number): number | undefined {
  if (isOpening(order)) return moment - order.create_time < PATIENCE ? OPENING_EVERY : DUE_EVERY;
  const end = isSettled(order) ? claimEnd(order) : order.expire_time;
  return end !== undefined && end <= moment ? DUE_EVERY : undefined;
}

/** Follows investments, and reads them again as soon as one of them may have changed by itself. */
function followOrders<T>(name: string, read: () => Observable<T>, ordersOf: (answer: T) => readonly WireDualOrder[]) {
  return (reloads: Observable<void>): Observable<Live<T>> => {
    let known: readonly WireDualOrder[] = [];
    let readAt = 0;
    const isDue = () => {
      const moment = now();
      return known.some((order) => moment - readAt >= (changesEvery(order, moment) ?? Number.POSITIVE_INFINITY));
    };
    const note = (answer: T) => {
      known = ordersOf(answer);
      readAt = now();
    };
    return followByReading({
      name,
      reloads,
      gaps: interval(OPENING_EVERY).pipe(filter(isDue)),
      read: () => read().pipe(tap(note)),
    });
  };
}

/** The user's investments that still run or wait to be collected, the newest first. */
export const useOrderList = () =>
  useOwnLive(
    'dual orders',
    followOrders('queryInvestRecordsV2', queryOpenOrders, (orders) => orders),
  );

export const useDualOrder = ({ base, client_dual_id }: Pick<WireDualOrder, 'base' | 'client_dual_id'>) =>
  useOwnLive(
    ['dual order', client_dual_id],
    followOrders(
      'queryInvestInfo',
      () => DCMV2.queryInvestInfo({ base, client_dual_id }),
      (order) => [order],
    ),
  );
