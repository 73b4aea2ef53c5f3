import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { isBack } from '@/core/navigation/hooks';

/** Runs once when the page goes away: because the user goes back, or for another page in its place. */
export function usePageLeft(onLeave: (wentBack: boolean) => void): void {
  const navigation = useNavigation();
  const leave = useEffectEvent(onLeave);
  useEffect(() => navigation.addListener('beforeRemove', ({ data }) => leave(isBack(data.action))), [navigation]);
}
