import { useEffect } from 'react';
import { BehaviorSubject } from 'rxjs';
import { useSubject } from '@/lib/common/streamHooks';
import type { LocalStorageKey } from './LocalStorageKey';
import { LocalStorageManager } from './LocalStorageManager';

interface ChoiceOptions<T> {
  key: LocalStorageKey;
  /** Reads the stored text. Answers the default when nothing is stored. */
  read: (stored: string | null) => T;
  write: (value: T) => string;
}

/**
 * A choice of the user that stays on the device. It is read when a screen first asks for it, and all screens see a
 * change at once. Nothing until storage has answered. For a choice that the app needs at its start, use
 * `createSetting`.
 */
export function storedChoice<T>({ key, read, write }: ChoiceOptions<T>) {
  const choice = new BehaviorSubject<T | undefined>(undefined);
  let isAsked = false;
  const ask = () => {
    if (isAsked) return;
    isAsked = true;
    LocalStorageManager.get(key).subscribe((stored) => {
      // The user may have chosen while the stored value was being read.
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
