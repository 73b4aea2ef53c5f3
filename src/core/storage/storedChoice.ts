import { useEffect } from 'react';
import { BehaviorSubject } from 'rxjs';
import { useSubject } from '@/lib/common/streamHooks';
import type { LocalStorageKey } from './LocalStorageKey';
import { LocalStorageManager } from './LocalStorageManager';

interface ChoiceOptions<T> {
  key: LocalStorageKey;
  /** What the stored text says, or the default. */
  read: (stored: string | null) => T;
  write: (value: T) => string;
}

/**
 * One choice of the user that outlives the run and that no start needs: it is read when a screen first asks, and all
 * screens see a change at once. Nothing until storage has answered. What the start needs is a setting of the store.
 */
export function storedChoice<T>({ key, read, write }: ChoiceOptions<T>) {
  const choice = new BehaviorSubject<T | undefined>(undefined);
  let isAsked = false;
  const ask = () => {
    if (isAsked) return;
    isAsked = true;
    LocalStorageManager.get(key).subscribe((stored) => {
      // Somebody may have chosen meanwhile.
      if (choice.value === undefined) choice.next(read(stored));
    });
  };
  return {
    useChoice: (): T | undefined => {
      useEffect(ask, []);
      return useSubject(choice);
    },
    choose: (value: T): void => {
      choice.next(value);
      void LocalStorageManager.set(key, write(value));
    },
  };
}
