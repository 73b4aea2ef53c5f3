import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import type { Subscription } from 'rxjs';
import type { SignedDevices } from '@/lib/account/accountVocabulary';
import { querySignedList } from '../devices';

/** Where the user is signed in, read whenever the page comes to the front. What was known stays over a failure. */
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
