import { useCallback, useEffect, useMemo, useState } from 'react';
import { type Observable, Subject } from 'rxjs';
import { followByReading, type Live } from '@/lib/common/follow';
import { lossOfAnswer, outcomeLost } from '@/lib/common/lostOutcome';
import { usePageFocused } from './PageFocusManager';
import { useAppSelector } from './store/AppState';

/**
 * Data that a screen follows, as `Loaded` shows it. Without `data`, there is either a `failure` or the first answer is
 * still on its way.
 */
export interface LiveData<T> extends Live<T> {
  /** Reads the data again, for a retry or a list that is pulled down. */
  reload: () => void;
}

/** Begins to follow data, as `follow`, `followByReading` and the functions made with them do. */
type Start<T> = (reloads: Observable<void>) => Observable<Live<T>>;

const NOTHING_YET: Live<never> = { isReloading: false };

/**
 * Follows data that a service can change by itself, while the screen is in front. `start` begins it, and may be another
 * function at each draw. `subject` names the data. Without `start`, nothing is followed.
 */
export function useLive<T>(subject: unknown, start: Start<T> | undefined): LiveData<T> {
  const isActive = usePageFocused() && start !== undefined;
  const name = JSON.stringify(subject);
  const [reloads] = useState(() => new Subject<void>());
  const [held, hold] = useState<{ name: string; now: Live<T> }>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the name tells when something else is wanted
  useEffect(() => {
    if (!isActive) return;
    const following = start(reloads).subscribe((now) =>
      hold((before) => {
        // A screen that comes back to the front shows its last data until newer data has come.
        const known = before?.name === name && now.data === undefined ? before.now : undefined;
        if (known?.data === undefined) return { name, now };
        return { name, now: { ...now, data: known.data, failure: now.failure ?? known.failure } };
      }),
    );
    return () => following.unsubscribe();
  }, [isActive, name]);
  useEffect(() => {
    if (isActive) return;
    // After a lost answer the user opens this list to see whether their order was placed, so data from before counts as
    // old.
    const losses = outcomeLost.subscribe(() =>
      hold((before) =>
        before?.now.data === undefined ? before : { ...before, now: { ...before.now, failure: lossOfAnswer() } },
      ),
    );
    return () => losses.unsubscribe();
  }, [isActive]);
  const now = held?.name === name ? held.now : NOTHING_YET;
  const reload = useCallback(() => reloads.next(), [reloads]);
  return useMemo(() => ({ ...now, reload }), [now, reload]);
}

/**
 * Follows data of the signed-in user, as `useLive` does. While nobody is signed in there is never any data: screens
 * check for a user first.
 */
export function useOwnLive<T>(subject: unknown, start: Start<T> | undefined): LiveData<T> {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  return useLive([userId, subject], userId === undefined ? undefined : start);
}

/**
 * Data of the signed-in user that the store keeps. It is read again whenever the screen comes to the front, and at
 * `news`. `data` is the value in the store, and `read` asks for a new one and puts it there.
 */
export function useFresh<T>(
  name: string,
  data: T | null | undefined,
  read: () => Observable<unknown>,
  news?: Observable<unknown>,
): LiveData<T> {
  const reading = useOwnLive(name, (reloads) => followByReading({ name, read, news, reloads }));
  return { ...reading, data: data ?? undefined };
}
