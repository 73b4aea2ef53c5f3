import { useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import { AppConstants } from '../constants/AppConstants';
import type { RouteParams } from './routes';

const NONE = {};

/** The parameters that the current screen was opened with; empty after a reload in the browser. */
export function useRouteParams<N extends keyof RouteParams>(): Partial<NonNullable<RouteParams[N]>>;
export function useRouteParams<P extends object = Record<string, unknown>>(): Partial<P>;
export function useRouteParams(): object {
  return useRoute().params ?? NONE;
}

/** Android's back button while the component is shown; a handler that answers true keeps the page. */
export function useBackPress(handler: () => boolean): void {
  useEffect(() => {
    if (!AppConstants.isAndroid) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
    return () => subscription.remove();
  }, [handler]);
}
