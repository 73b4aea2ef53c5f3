import { useEffect, useMemo, useState } from 'react';
import { listOf, text } from '@/lib/common/readers';
import { useAccountInfo } from '../account/useAccount';
import type { LocalStorageKey } from './LocalStorageKey';
import { LocalStorageManager } from './LocalStorageManager';

const MOST = 10;

const read = (key: LocalStorageKey) => LocalStorageManager.getObject<string[]>(key, [], listOf(text));

/** Coins that the user found last on this device, the newest first; nothing until storage has answered. */
export function useSearchHistory(key: LocalStorageKey) {
  const { userId } = useAccountInfo();
  const [names, setNames] = useState<readonly string[]>();
  useEffect(() => {
    const reading = read(key).subscribe(setNames);
    return () => reading.unsubscribe();
  }, [key]);
  // A sign-out clears the storage, so a page that stays open clears its list too.
  useEffect(() => (userId ? () => setNames([]) : undefined), [userId]);
  const changes = useMemo(() => {
    // The stored list is read again before a change: another search may have changed it, and a page may show only a
    // part of it.
    const change = (next: (stored: string[]) => string[]) =>
      void read(key).subscribe((stored) => {
        const changed = next(stored);
        void LocalStorageManager.setObject(key, changed);
        setNames(changed);
      });
    return {
      remember: (name: string) => change((stored) => [name, ...stored.filter((each) => each !== name)].slice(0, MOST)),
      forget: (name: string) => change((stored) => stored.filter((each) => each !== name)),
      clear: () => {
        void LocalStorageManager.removeItem(key);
        setNames([]);
      },
    };
  }, [key]);
  return { names, ...changes };
}
