import { useCallback, useEffect, useRef, useState } from 'react';
import {
  asyncScheduler,
  catchError,
  concat,
  defer,
  EMPTY,
  exhaustMap,
  filter,
  ignoreElements,
  type Observable,
  Subject,
  startWith,
  switchMap,
  take,
  tap,
  throttleTime,
  throwError,
  timer,
} from 'rxjs';
import { ErrorGenerate, type RequestFailure } from '../common/failure';
import { isSet } from './isSet';

const QUIET = 500;
const REFRESH_EVERY = 5000;

export interface ServerCheck<P extends object, C> {
  /** Input of the form without the price; undefined while the exchange can't be asked about it. */
  params: P | undefined;
  /** Current price, which the exchange calculates with. */
  price: string | undefined;
  /** Second price that the exchange's answer depends on, such as that of the quote coin in USDT. */
  rate?: string;
  ask: (params: P, price: string) => Observable<C>;
  /**
   * Input without its amount, for a second question after a failed one: where the exchange refuses the amount, the
   * answer still tells its limits.
   */
  withoutAmount?: (params: P) => P;
  /** Whether the question is asked again as the price moves. */
  refreshes?: (check: C, params: P) => boolean;
  /** Whether a failure removes the last answer. */
  clearsOnFailure?: boolean;
  /** Whether a failure removes the last answer when only the price has moved; otherwise that answer stays. */
  clearsOnRefresh?: boolean;
}

interface State<C> {
  checkInfo?: C;
  loading: boolean;
  failure?: RequestFailure;
}

const acceptable = (check: object): boolean => 'check_result' in check && check.check_result === true;

export const noOpenPrice = () => ErrorGenerate.generateError(-1, 'no open price');
export const badParams = () => ErrorGenerate.generateError(-1, 'params not valid');

/** A change that is only sent when the exchange agrees. */
export interface CheckedChange<P, C, R> {
  params: P;
  price: string | undefined;
  /** Sends the change, with exactly the values that the exchange has agreed to. */
  send: (params: P, price: string, check: C) => Observable<R>;
  /** Text for the reason why the exchange doesn't agree. */
  refusal: (check: C) => string;
}

/**
 * Follows the exchange's check of a change before it is made: asked once the user has stopped typing, and again as the
 * price moves. An answer that arrives after the input has changed is dropped. The check only informs: before money
 * moves, `submit` asks about exactly what is then sent.
 */
export function useServerCheck<P extends object, C extends object>(check: ServerCheck<P, C>) {
  const latest = useRef(check);
  const [state, setState] = useState<State<C>>({ loading: false });
  const [changes] = useState(() => new Subject<void>());
  const [prices] = useState(() => new Subject<void>());
  const held = useRef<C | undefined>(undefined);
  const change = useCallback((news: Partial<State<C>>) => {
    if ('checkInfo' in news) held.current = news.checkInfo;
    setState((before) => ({ ...before, ...news }));
  }, []);
  /** Shows an answer as the latest one, in place of an earlier failure. */
  const hold = useCallback((checkInfo: C) => change({ checkInfo, failure: undefined }), [change]);
  useEffect(() => {
    latest.current = check;
  });

  const question = JSON.stringify(check.params);
  const hasPrice = isSet(check.price);

  useEffect(() => {
    const askNow = () =>
      defer(() => {
        const { params, price, ask, withoutAmount } = latest.current;
        if (!params || !price || !isSet(price)) return EMPTY;
        return ask(params, price).pipe(
          catchError((failure) => (withoutAmount ? ask(withoutAmount(params), price) : throwError(() => failure))),
          take(1),
        );
      });
    const fail = (error: unknown, clears = false) => {
      change({ loading: false, failure: ErrorGenerate.formatterError(error), ...(clears && { checkInfo: undefined }) });
      return EMPTY;
    };
    const typed = defer(() => {
      const { params, price } = latest.current;
      if (!params || !isSet(price)) {
        change({ checkInfo: undefined, loading: false, failure: undefined });
        return EMPTY;
      }
      change({ loading: true });
      return timer(QUIET).pipe(
        switchMap(askNow),
        tap((checkInfo) => change({ checkInfo, loading: false, failure: undefined })),
        catchError((error) => fail(error, latest.current.clearsOnFailure)),
      );
    });
    const refreshed = prices.pipe(
      throttleTime(REFRESH_EVERY, asyncScheduler, { leading: true, trailing: true }),
      filter(() => {
        const { params, refreshes = acceptable } = latest.current;
        return params !== undefined && held.current !== undefined && refreshes(held.current, params);
      }),
      exhaustMap(() =>
        askNow().pipe(
          tap(hold),
          catchError((error) => (latest.current.clearsOnRefresh ? fail(error, true) : EMPTY)),
        ),
      ),
    );
    // Another input ends all questions about the one before.
    const following = changes
      .pipe(
        startWith(undefined),
        switchMap(() => concat(typed.pipe(ignoreElements()), refreshed)),
      )
      .subscribe();
    return () => following.unsubscribe();
  }, [changes, prices, change, hold]);

  const isFirst = useRef(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: they tell when something else is asked about
  useEffect(() => {
    if (isFirst.current) isFirst.current = false;
    else changes.next();
  }, [question, hasPrice, changes]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it speaks at each price
  useEffect(() => prices.next(), [check.price, check.rate, prices]);

  /** Asks the exchange at once, with the given changes to the input. Failures are left to the caller. */
  const queryCheckInfo = useCallback(
    (changed?: Partial<P>): Observable<C> =>
      defer(() => {
        const { params, price, ask } = latest.current;
        if (!price || !isSet(price)) return throwError(noOpenPrice);
        if (!params) return throwError(badParams);
        return ask({ ...params, ...changed }, price).pipe(tap(hold));
      }),
    [hold],
  );

  /**
   * Asks the exchange at once, and sends the same change if the exchange agrees. Fails with a text for the user if not.
   */
  const submit = useCallback(
    <R>({ params, price, send, refusal }: CheckedChange<P, C, R>): Observable<R> =>
      defer(() => {
        if (!price || !isSet(price)) return throwError(noOpenPrice);
        return latest.current.ask(params, price).pipe(
          take(1),
          tap(hold),
          switchMap((checkInfo) =>
            acceptable(checkInfo) ? send(params, price, checkInfo) : throwError(() => refusal(checkInfo)),
          ),
        );
      }),
    [hold],
  );
  return { ...state, queryCheckInfo, submit, hold };
}
