import { useLayoutEffect, useReducer, useRef } from 'react';
import { BehaviorSubject, isObservable, type Observable } from 'rxjs';

/** A value, or a stream of it that is shared: the same object at every draw. */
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
 * What `read` makes of the latest value. The component draws again only when the result is another one, however often
 * the stream speaks, so `read` answers with a text, a number or a flag.
 */
export function useTicking<T, R extends string | number | boolean | undefined>(
  source: Ticking<T>,
  read: (value: T | undefined) => R,
): R {
  const held = useRef<Held<T>>(undefined);
  const [, drawAgain] = useReducer((draws: number) => draws + 1, 0);
  // A recycled row must not show the price of the pair that it stood for before.
  if (!held.current || held.current.source !== source) {
    held.current = { source, value: firstOf(source) };
  }
  const result = read(held.current.value);
  const drawn = useRef({ read, result });

  // Before the screen shows the draw: a stream that knows its value leaves no gap.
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
    // A stream that broke off says nothing about the price of now.
    const subscription = source.subscribe({ next: take, error: () => take(undefined) });
    return () => subscription.unsubscribe();
  }, [source]);
  return result;
}
