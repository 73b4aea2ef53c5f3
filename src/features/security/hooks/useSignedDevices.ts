import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import type { Subscription } from 'rxjs';
import type { SignedDevices } from '@/lib/account/accountVocabulary';
import { querySignedList } from '../devices';

/**
 * Devices on which the user is signed in, read whenever the page comes to the front. After a failure, the known ones
 * stay.
 */
export function useSignedDevices(known?: SignedDevices) {
  const [devices, setDevices] = useState(known);
  const [failure, setFailure] = useState<unknown>();
  const running = useRef<Subscription>(undefined);
  const load = useCallback(() => {
    setFailure(undefined);
    running.current?.unsubscribe();
    running.current = querySignedList().subscribe({
      next: setDevices,
      error: setFailure,
    });
    return () => running.current?.unsubscribe();
  }, []);
  useFocusEffect(load);
  return { data: devices, setDevices, failure, reload: load };
}
