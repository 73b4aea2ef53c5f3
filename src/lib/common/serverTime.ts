import { combineLatest, filter, map, type Observable, type Subscription, startWith, switchMap } from 'rxjs';
import { AppState, getTradeDependencyInstance } from './dependency';
import { requestData } from './request';
import { requestWithRetry } from './requestWithRetry';

let offset = 0;
let measuring: Subscription | undefined;

/** The time by the services' clock: signed requests with another one are refused. */
export const now = (): number => Date.now() - offset;

const measurement = (): Observable<number> =>
  requestWithRetry(
    () =>
      requestData<{ timestamp: number }>(
        'GET',
        `${getTradeDependencyInstance().getRunTimeHost().publicApiHost}/timestamp/`,
        {
          headers: { 'Cache-Control': 'no-cache' },
        },
      ),
    { name: '/timestamp/' },
  ).pipe(map(({ timestamp }) => Date.now() - timestamp));

/** Keeps the offset to the services' clock: measured at the start and at each return to the foreground. */
export function startServerTime(): void {
  const { multi, appState } = getTradeDependencyInstance();
  const returned = appState.pipe(
    filter((state) => state === AppState.enterToForeground),
    startWith(undefined),
  );
  measuring?.unsubscribe();
  measuring = combineLatest([multi.pipe(filter((event) => event === 'init_done')), returned])
    .pipe(switchMap(measurement))
    .subscribe((measured) => {
      offset = measured;
    });
}
