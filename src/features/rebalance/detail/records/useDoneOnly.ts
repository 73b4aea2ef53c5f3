import { useCallback, useEffect, useState } from 'react';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';

const keyOf = (orderId: string): string => `${orderId}_record_done_filter`;
const ON = '1';
const OFF = '0';

/**
 * Whether the list shows only records with a trade, remembered for each bot. Nothing until storage has answered, so
 * that the list is read once.
 */
export function useDoneOnly(orderId: string): [isOn: boolean | undefined, choose: (isOn: boolean) => void] {
  const [isOn, setOn] = useState<boolean>();
  useEffect(() => {
    const reading = LocalStorageManager.get(keyOf(orderId)).subscribe((stored) => setOn(stored === ON));
    return () => reading.unsubscribe();
  }, [orderId]);
  const choose = useCallback(
    (next: boolean) => {
      setOn(next);
      void LocalStorageManager.set(keyOf(orderId), next ? ON : OFF);
    },
    [orderId],
  );
  return [isOn, choose];
}
