import { useSyncExternalStore } from 'react';

const listeners = new Set<() => void>();
let clock: ReturnType<typeof setInterval> | undefined;

/** One clock for all components that count seconds. It stops while no component listens. */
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

/**
 * Whole seconds until `time`, which is in milliseconds. After a phone has slept, the count goes on with the seconds
 * that are really left.
 */
export const useSecondsLeft = (time: number): number =>
  useSyncExternalStore(onEverySecond, () => Math.max(0, Math.ceil((time - Date.now()) / 1000)));

const never = () => () => {};

/**
 * A value that changes as time passes, such as "2 days". The component draws again only when `read` answers another
 * value.
 */
export const useEverySecond = <T extends string | number>(read: () => T, isActive = true): T =>
  useSyncExternalStore(isActive ? onEverySecond : never, read);
