import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

/** Runs once when the page goes away: by its back button, the system's, a swipe, or another page in its place. */
export function usePageLeft(onLeave: () => void): void {
  const navigation = useNavigation();
  const latest = useRef(onLeave);
  useEffect(() => {
    latest.current = onLeave;
  });
  useEffect(() => navigation.addListener('beforeRemove', () => latest.current()), [navigation]);
}
