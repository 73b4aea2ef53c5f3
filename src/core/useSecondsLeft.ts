import { useSyncExternalStore } from 'react';

const listeners = new Set<() => void>();
let clock: ReturnType<typeof setInterval> | undefined;

/** One clock for all countdowns of the app; it stands still while nobody looks. */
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
