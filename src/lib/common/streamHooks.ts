import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { BehaviorSubject, catchError, map, type Observable, of } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from './failure';

/** What a subject holds. The component draws again when that changes. */
export function useSubject<T>(subject: BehaviorSubject<T>): T {
  return useSnapshot(subject, () => subject.value);
}

/** Hands a component's value on to what doesn't stand below it, such as a sheet above its page: `useSubject` reads it. */
export function useHandedOn<T>(value: T): BehaviorSubject<T> {
  const [subject] = useState(() => new BehaviorSubject(value));
  useEffect(() => subject.next(value), [subject, value]);
  return subject;
}

/** Reads a store when the component draws, and draws again when the stream speaks and the reading has changed. */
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
 * The latest value of a stream about one thing. Without a stream the value stays; as soon as the component asks about
 * another thing it is gone, so that nobody sees one thing's figures under another's name. A failed stream leaves what
 * there was.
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

/** What a question about one thing was answered with, or why it wasn't, and a way to ask it again: `Loaded` shows it. */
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
