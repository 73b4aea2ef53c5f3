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

/** The time by the services' clock: signed requests with another one are refused. */
export const now = (): number => Date.now() - offset;

/** Measures the services' clock, once for all who ask meanwhile. */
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

/** Keeps the offset to the services' clock: measured at the start and at each return to the foreground. */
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
