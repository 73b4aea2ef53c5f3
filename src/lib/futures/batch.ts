import { catchError, forkJoin, map, type Observable, of, throwError, timeout } from 'rxjs';
import { ErrorGenerate, type RequestFailure, TIME_OUT } from '@/lib/common/failure';

/** Outcome of calls that were sent together. */
export interface BatchOutcome<T> {
  success: T[];
  errors: { item: T; failure: RequestFailure }[];
  /** Items beyond the most that one batch takes: nothing was sent for them. */
  left: T[];
}

/** Most calls that the services take at once. */
const AT_ONCE = 10;
const PATIENCE = 60_000;

const noAnswer = () => throwError(() => ErrorGenerate.generateError(TIME_OUT, 'no answer in time'));

/**
 * Sends a call for each item, ten at most unless `atOnce` names another number. Each call has an outcome of its own;
 * one without an answer in time counts as failed.
 */
export function batch<T>(
  items: readonly T[],
  send: (item: T) => Observable<unknown>,
  { atOnce = AT_ONCE, patience = PATIENCE } = {},
): Observable<BatchOutcome<T>> {
  const left = items.slice(atOnce);
  const sent = items.slice(0, atOnce);
  if (sent.length === 0) return of({ success: [], errors: [], left });
  return forkJoin(
    sent.map((item) =>
      send(item).pipe(
        timeout({ first: patience, with: noAnswer }),
        map(() => ({ item, failure: undefined })),
        catchError((failure) => of({ item, failure: ErrorGenerate.formatterError(failure) })),
      ),
    ),
  ).pipe(
    map((outcomes) => ({
      success: outcomes.filter(({ failure }) => !failure).map(({ item }) => item),
      errors: outcomes.flatMap(({ item, failure }) => (failure ? [{ item, failure }] : [])),
      left,
    })),
  );
}
