import { catchError, defer, map, type Observable, of, switchMap, timeout } from 'rxjs';
import { getTradeDependencyInstance, hosts } from './dependency';
import { ErrorGenerate, NO_ANSWER, TIME_OUT } from './failure';
import { send } from './send';

/**
 * How long the question waits for an answer. Without a network it fails at once; one that has just come back may take
 * a moment.
 */
const LONGEST_WAIT = 3000;

const SILENCE: readonly unknown[] = [NO_ANSWER, TIME_OUT];

/** Asks the exchange for its time, and tells whether no answer came. A refusal is an answer, too. */
const hearsNothing = (): Observable<boolean> =>
  send('GET', `${hosts().publicApiHost}/timestamp/`, { headers: { 'Cache-Control': 'no-cache' } }).pipe(
    map(() => false),
    catchError((error) => of(SILENCE.includes(ErrorGenerate.formatterError(error).code))),
    timeout({ first: LONGEST_WAIT, with: () => of(true) }),
  );

/**
 * Whether nothing leaves the device. Its own word isn't enough: browsers and phones also say that they are offline in a
 * network that they don't know, and for a moment after they have come back. Then a question that changes nothing tells.
 */
export const isCutOff = (): Observable<boolean> =>
  defer(() => getTradeDependencyInstance().isOffline()).pipe(
    switchMap((saysSo) => (saysSo ? hearsNothing() : of(false))),
  );
