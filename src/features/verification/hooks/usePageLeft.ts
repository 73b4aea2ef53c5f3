import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { isBack } from '@/core/navigation/hooks';

/** Runs once when the page goes away: because the user goes back, or for another page in its place. */
export function usePageLeft(onLeave: (wentBack: boolean) => void): void {
  const navigation = useNavigation();
  const latest = useRef(onLeave);
  useEffect(() => {
    latest.current = onLeave;
  });
  useEffect(
    () => navigation.addListener('beforeRemove', ({ data }) => latest.current(isBack(data.action))),
    [navigation],
  );
}
