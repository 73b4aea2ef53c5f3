import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { isBack } from '@/core/navigation/hooks';

/** Calls `onLeave` once when the page closes, either because the user goes back or because another page replaces it. */
export function usePageLeft(onLeave: (wentBack: boolean) => void): void {
  const navigation = useNavigation();
  const leave = useEffectEvent(onLeave);
  useEffect(() => navigation.addListener('beforeRemove', ({ data }) => leave(isBack(data.action))), [navigation]);
}
