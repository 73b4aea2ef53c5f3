import { useCallback, useEffect, useState } from 'react';
import type { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { listOf, text } from '@/lib/common/readers';

const MOST = 10;

const read = (key: LocalStorageKey) => LocalStorageManager.getObject<string[]>(key, [], listOf(text));

/** The coins that were found last on this device, the newest first; nothing until storage has told them. */
export function useSearchHistory(key: LocalStorageKey) {
  const [names, setNames] = useState<readonly string[]>();
  useEffect(() => {
    const reading = read(key).subscribe(setNames);
    return () => reading.unsubscribe();
  }, [key]);
  const remember = useCallback(
    (name: string) => {
      // Read anew: another search may have been used since.
      read(key).subscribe((stored) => {
        const next = [name, ...stored.filter((each) => each !== name)].slice(0, MOST);
        void LocalStorageManager.setObject(key, next);
        setNames(next);
      });
    },
    [key],
  );
  const clear = useCallback(() => {
    void LocalStorageManager.removeItem(key);
    setNames([]);
  }, [key]);
  return { names, remember, clear };
}
