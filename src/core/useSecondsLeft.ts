import { useSyncExternalStore } from 'react';

const listeners = new Set<() => void>();
let clock: ReturnType<typeof setInterval> | undefined;

/** One clock for all that counts seconds; it stands still while nobody looks. */
function onEverySecond(listener: () => void): () => void {
  listeners.add(listener);
  clock ??= setInterval(() => {
    for (const each of listeners) each();
  }, 1000);
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    clearInterval(clock);
    clock = undefined;
  };
}

/** The whole seconds until a time, in milliseconds. A phone that slept goes on with what is really left. */
export const useSecondsLeft = (time: number): number =>
  useSyncExternalStore(onEverySecond, () => Math.max(0, Math.ceil((time - Date.now()) / 1000)));

const never = () => () => {};

/** What the passing time changes, such as "2 days": the component draws again when `read` answers something else. */
export const useEverySecond = <T extends string | number>(read: () => T, isActive = true): T =>
  useSyncExternalStore(isActive ? onEverySecond : never, read);
