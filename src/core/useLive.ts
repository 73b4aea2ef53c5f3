import { useCallback, useEffect, useMemo, useState } from 'react';
import { type Observable, Subject } from 'rxjs';
import { followByReading, type Live } from '@/lib/common/follow';
import { lossOfAnswer, outcomeLost } from '@/lib/common/lostOutcome';
import { usePageFocused } from './PageFocusManager';
import { useAppSelector } from './store/AppState';

/** What `Loaded` shows. Without `data` there is the failure, if there was one, or it loads. */
export interface LiveData<T> extends Live<T> {
  /** For a retry, or a list that is pulled down. */
  reload: () => void;
}

/** Follows something: `follow`, `followByReading` and the functions that are made with them. */
type Start<T> = (reloads: Observable<void>) => Observable<Live<T>>;

const NOTHING_YET: Live<never> = { isReloading: false };

/**
 * What a service changes by itself, as it stands now, while the screen is in front: it is followed from `start`, which may
 * be another function at each draw. `subject` names what is followed, and nothing is as long as there is no `start`.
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
        // A screen that comes back to the front shows what it knew until there is news.
        const known = before?.name === name && now.data === undefined ? before.now : undefined;
        if (known?.data === undefined) return { name, now };
        return { name, now: { ...now, data: known.data, failure: now.failure ?? known.failure } };
      }),
    );
    return () => following.unsubscribe();
  }, [isActive, name]);
  useEffect(() => {
    if (isActive) return;
    // After a lost answer people come to this list to see whether their order was placed: what it knows from before
    // counts as old.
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

/** The same of what belongs to the signed-in user. Nobody's is never known: screens ask first whether somebody is. */
export function useOwnLive<T>(subject: unknown, start: Start<T> | undefined): LiveData<T> {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  return useLive([userId, subject], userId === undefined ? undefined : start);
}

/**
 * What the store keeps of the signed-in user, read anew whenever the screen comes to the front and at `news`: `data` is
 * what the store has, and `read` puts the answer there.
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
