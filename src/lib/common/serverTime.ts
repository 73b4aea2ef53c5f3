import {
  combineLatest,
  defer,
  filter,
  map,
  type Observable,
  type Subscription,
  share,
  startWith,
  switchMap,
} from 'rxjs';
import { AppState, getTradeDependencyInstance, hosts } from './dependency';
import { payload } from './envelope';
import { ErrorGenerate, UNREADABLE_ANSWER } from './failure';
import { requestWithRetry } from './requestWithRetry';
import { send } from './send';

let offset = 0;
let measuring: Subscription | undefined;

/** Current time by the services' clock. They refuse signed requests with any other time. */
export const now = (): number => Date.now() - offset;

/** Measures the difference to the services' clock, once for all simultaneous callers. */
const measurement = defer(() => {
  const url = `${hosts().publicApiHost}/timestamp/`;
  return send('GET', url, { headers: { 'Cache-Control': 'no-cache' } }).pipe(
    map(({ data }) => {
      const answer = payload(data, url) as { timestamp?: number } | null;
      if (!answer?.timestamp) throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The answer holds no time', { url });
      offset = Date.now() - answer.timestamp;
    }),
  );
}).pipe(share());

export const measureServerTime = (): Observable<void> => measurement;

/**
 * Starts to measure the difference to the services' clock: at the start, and each time the app returns to the
 * foreground.
 */
export function startServerTime(): void {
  const { multi, appState } = getTradeDependencyInstance();
  const returned = appState.pipe(
    filter((state) => state === AppState.enterToForeground),
    startWith(undefined),
  );
  measuring?.unsubscribe();
  measuring = combineLatest([multi.pipe(filter((event) => event === 'init_done')), returned])
    .pipe(switchMap(() => requestWithRetry(measureServerTime, { name: '/timestamp/' })))
    .subscribe();
}
