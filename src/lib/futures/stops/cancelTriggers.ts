import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from '@/lib/common/failure';
import { FuturesApi } from '../api/futuresApi';
import type { WireTrigger } from '../wireFuturesRecords';

type Cancelled = Pick<WireTrigger, 'trigger_id' | 'symbol'>;

/** What became of triggers that were cancelled together. */
export interface BatchOutcome<T> {
  success: T[];
  errors: { trigger: T; failure: RequestFailure }[];
  /** Those for which this was too many at once. */
  left: T[];
}

/** The service takes so many calls at once. */
const AT_ONCE = 10;

/** Cancels triggers, ten at most: each by itself, so that one failure holds up no other. */
export function batchCancelTriggerOrder<T extends Cancelled>(triggers: readonly T[]): Observable<BatchOutcome<T>> {
  const left = triggers.slice(AT_ONCE);
  const cancelled = triggers.slice(0, AT_ONCE);
  if (cancelled.length === 0) return of({ success: [], errors: [], left });
  return forkJoin(
    cancelled.map((trigger) =>
      FuturesApi.deleteTriggerOrder({ triggerId: trigger.trigger_id, symbol: trigger.symbol }).pipe(
        map(() => ({ trigger, failure: undefined })),
        catchError((failure) => of({ trigger, failure: ErrorGenerate.formatterError(failure) })),
      ),
    ),
  ).pipe(
    map((outcomes) => ({
      success: outcomes.filter(({ failure }) => !failure).map(({ trigger }) => trigger),
      errors: outcomes.flatMap(({ trigger, failure }) => (failure ? [{ trigger, failure }] : [])),
      left,
    })),
  );
}
