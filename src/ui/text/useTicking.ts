import { useLayoutEffect, useReducer, useRef } from 'react';
import { BehaviorSubject, isObservable, type Observable } from 'rxjs';

/** A value, or a shared stream of it. The stream must be the same object at every draw. */
export type Ticking<T> = T | Observable<T>;

interface Held<T> {
  source: Ticking<T>;
  value: T | undefined;
}

function firstOf<T>(source: Ticking<T>): T | undefined {
  if (source instanceof BehaviorSubject) return source.value;
  return isObservable(source) ? undefined : source;
}

/**
 * The result of `read` for the latest value. The component draws again only when the result changes, however often a
 * new value comes. So `read` must answer a text, a number or a boolean.
 */
export function useTicking<T, R extends string | number | boolean | undefined>(
  source: Ticking<T>,
  read: (value: T | undefined) => R,
): R {
  const held = useRef<Held<T>>(undefined);
  const [, drawAgain] = useReducer((draws: number) => draws + 1, 0);
  // A row that is used for another pair must not show the price of the previous one.
  if (!held.current || held.current.source !== source) {
    held.current = { source, value: firstOf(source) };
  }
  const result = read(held.current.value);
  const drawn = useRef({ read, result });

  // Runs before the draw reaches the screen, so that a stream with a known value leaves no gap.
  useLayoutEffect(() => {
    drawn.current = { read, result };
  });
  useLayoutEffect(() => {
    if (!isObservable(source)) return;
    const take = (value: T | undefined) => {
      if (held.current) held.current.value = value;
      const next = drawn.current.read(value);
      if (Object.is(next, drawn.current.result)) return;
      drawn.current.result = next;
      drawAgain();
    };
    // A stream that failed says nothing about the current price.
    const subscription = source.subscribe({ next: take, error: () => take(undefined) });
    return () => subscription.unsubscribe();
  }, [source]);
  return result;
}
