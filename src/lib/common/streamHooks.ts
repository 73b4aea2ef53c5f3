import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { BehaviorSubject, catchError, map, type Observable, of } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from './failure';

/** Current value of a subject. The component draws again when the value changes. */
export function useSubject<T>(subject: BehaviorSubject<T>): T {
  return useSnapshot(subject, () => subject.value);
}

/**
 * Passes a component's value to parts that aren't its children, such as a sheet above its page. They read it with
 * `useSubject`.
 */
export function useHandedOn<T>(value: T): BehaviorSubject<T> {
  const [subject] = useState(() => new BehaviorSubject(value));
  useEffect(() => subject.next(value), [subject, value]);
  return subject;
}

/**
 * Reads a store when the component draws, and draws again when `changes` emits and the result of `read` is another one.
 */
export function useSnapshot<T>(changes: Observable<unknown> | undefined, read: () => T): T {
  const subscribe = useCallback(
    (onChange: () => void) => {
      const subscription = changes?.subscribe({ next: onChange, error: () => {} });
      return () => subscription?.unsubscribe();
    },
    [changes],
  );
  return useSyncExternalStore(subscribe, read);
}

/**
 * Latest value of a stream about `subject`. Without a stream the value stays. When the subject changes the value is
 * gone, so that nobody sees one coin's figures under another's name. A failed stream leaves its last value.
 */
export function useLatest<T>(stream: Observable<T> | undefined, subject: string): T | undefined {
  const [held, hold] = useState<{ subject: string; value: T }>();
  useEffect(() => {
    const subscription = stream?.subscribe({
      next: (value) =>
        hold((before) => (before?.subject === subject && before.value === value ? before : { subject, value })),
      error: () => {},
    });
    return () => subscription?.unsubscribe();
  }, [stream, subject]);
  return held?.subject === subject ? held.value : undefined;
}

interface Outcome<T> {
  data?: T;
  failure?: RequestFailure;
}

/**
 * Answer to a question about `subject`, or the reason why there is none, and a function that asks again. `Loaded` shows
 * the result.
 */
export function useAnswer<T>(subject: string, ask: () => Observable<T>) {
  const [attempt, setAttempt] = useState(0);
  const question = `${subject} ${attempt}`;
  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` tells when it is another one
  const outcome = useMemo(
    () =>
      ask().pipe(
        map((data): Outcome<T> => ({ data })),
        catchError((failure) => of({ failure: ErrorGenerate.formatterError(failure) })),
      ),
    [question],
  );
  const found = useLatest<Outcome<T>>(outcome, question);
  return { ...found, isLoading: !found, reload: () => setAttempt(attempt + 1) };
}
