import { catchError, defer, map, type Observable, of, switchMap, timeout } from 'rxjs';
import { getTradeDependencyInstance, hosts } from './dependency';
import { ErrorGenerate, NO_ANSWER, TIME_OUT } from './failure';
import { send } from './send';

/**
 * Longest wait for an answer, in milliseconds. Without a network the request fails at once; a network that has just
 * come back may take a moment.
 */
const LONGEST_WAIT = 3000;

const SILENCE: readonly unknown[] = [NO_ANSWER, TIME_OUT];

/** Asks the exchange for its time and answers whether it stayed silent. A refusal counts as an answer. */
const hearsNothing = (): Observable<boolean> =>
  send('GET', `${hosts().publicApiHost}/timestamp/`, { headers: { 'Cache-Control': 'no-cache' } }).pipe(
    map(() => false),
    catchError((error) => of(SILENCE.includes(ErrorGenerate.formatterError(error).code))),
    timeout({ first: LONGEST_WAIT, with: () => of(true) }),
  );

/**
 * Whether the device has no connection. What the device says isn't enough: browsers and phones also report "offline" in
 * an unknown network, and for a moment after coming back. A harmless request then decides.
 */
export const isCutOff = (): Observable<boolean> =>
  defer(() => getTradeDependencyInstance().isOffline()).pipe(
    switchMap((saysSo) => (saysSo ? hearsNothing() : of(false))),
  );
