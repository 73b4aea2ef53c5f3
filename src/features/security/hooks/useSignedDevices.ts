import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import type { Subscription } from 'rxjs';
import type { SignedDevices } from '@/lib/account/accountVocabulary';
import { querySignedList } from '../devices';

/** Where the user is signed in, read whenever the page comes to the front. What was known stays over a failure. */
export function useSignedDevices(known?: SignedDevices) {
  const [devices, setDevices] = useState(known);
  const [isLoading, setLoading] = useState(true);
  const running = useRef<Subscription>(undefined);
  const load = useCallback(() => {
    setLoading(true);
    running.current?.unsubscribe();
    running.current = querySignedList().subscribe({
      next: (list) => {
        setDevices(list);
        setLoading(false);
      },
      error: () => setLoading(false),
    });
    return () => running.current?.unsubscribe();
  }, []);
  useFocusEffect(load);
  return { devices, setDevices, isLoading, load };
}
