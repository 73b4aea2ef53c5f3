import { combineLatest, filter, map, type Observable, type Subscription, startWith, switchMap } from 'rxjs';
import { AppState, getTradeDependencyInstance, hosts } from './dependency';
import { ErrorGenerate, UNREADABLE_ANSWER } from './failure';
import { requestData } from './request';
import { requestWithRetry } from './requestWithRetry';

let offset = 0;
let measuring: Subscription | undefined;

/** The time by the services' clock: signed requests with another one are refused. */
export const now = (): number => Date.now() - offset;

function askOffset(): Observable<number> {
  const url = `${hosts().publicApiHost}/timestamp/`;
  return requestData<{ timestamp?: number } | null>('GET', url, { headers: { 'Cache-Control': 'no-cache' } }).pipe(
    map((answer) => {
      if (!answer?.timestamp) throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The answer holds no time', { url });
      return Date.now() - answer.timestamp;
    }),
  );
}

/** Keeps the offset to the services' clock: measured at the start and at each return to the foreground. */
export function startServerTime(): void {
  const { multi, appState } = getTradeDependencyInstance();
  const returned = appState.pipe(
    filter((state) => state === AppState.enterToForeground),
    startWith(undefined),
  );
  measuring?.unsubscribe();
  measuring = combineLatest([multi.pipe(filter((event) => event === 'init_done')), returned])
    .pipe(switchMap(() => requestWithRetry(askOffset, { name: '/timestamp/' })))
    .subscribe((measured) => {
      offset = measured;
    });
}
