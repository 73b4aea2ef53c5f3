import { catchError, interval, map, type Observable, of, throwError } from 'rxjs';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { ErrorGenerate } from '@/lib/common/failure';
import { followByReading } from '@/lib/common/follow';
import { DCMV2 } from '@/lib/earn/dualCalls';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { DUAL_REFUSALS, type WireTakeProfitGroup } from '@/lib/earn/wireDual';

/** How often products are read (ms): their terms follow the price. */
const READ_EVERY = 60_000;

export interface TakeProfitGroups {
  groups: readonly WireTakeProfitGroup<DualProduct>[];
  /** The service is in maintenance and offers nothing. */
  isInMaintenance?: boolean;
}

const readGroups = (): Observable<TakeProfitGroups> =>
  DCMV2.queryTakeProfitProducts().pipe(
    map((groups) => ({ groups })),
    catchError((failure) =>
      ErrorGenerate.formatterError(failure).code === DUAL_REFUSALS.maintenance
        ? of({ groups: [], isInMaintenance: true })
        : throwError(() => failure),
    ),
  );

/** Products by coin, for users who would sell the coin at a price anyway. */
export const useTakeProfitData = (): LiveData<TakeProfitGroups> =>
  useOwnLive('take profit', (reloads) =>
    followByReading({ name: 'queryTakeProfitProducts', read: readGroups, gaps: interval(READ_EVERY), reloads }),
  );
