import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

/** What buttons and swipes back do. */
const BACK: readonly string[] = ['GO_BACK', 'POP'];

/** Runs once when the page goes away: because the user goes back, or for another page in its place. */
export function usePageLeft(onLeave: (isBack: boolean) => void): void {
  const navigation = useNavigation();
  const latest = useRef(onLeave);
  useEffect(() => {
    latest.current = onLeave;
  });
  useEffect(
    () => navigation.addListener('beforeRemove', ({ data }) => latest.current(BACK.includes(data.action.type))),
    [navigation],
  );
}
