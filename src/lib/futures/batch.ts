import { catchError, forkJoin, map, type Observable, of, throwError, timeout } from 'rxjs';
import { ErrorGenerate, type RequestFailure, TIME_OUT } from '@/lib/common/failure';

/** What became of things that were done together. */
export interface BatchOutcome<T> {
  success: T[];
  errors: { item: T; failure: RequestFailure }[];
  /** Those for which this was too many at once: they are as they were. */
  left: T[];
}

/** The services take so many calls at once. */
const AT_ONCE = 10;
const PATIENCE = 60_000;

const noAnswer = () => throwError(() => ErrorGenerate.generateError(TIME_OUT, 'no answer in time'));

/** Sends a call for each, ten at most. Each has an outcome of its own: what isn't answered in time counts as failed. */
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
