import { useRoute } from '@react-navigation/native';
import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import { onBackButton } from '@/platform/backButton';
import { onPageGivesWay } from './navigate';
import type { RouteParams } from './routes';

const NONE = {};

/** The parameters that the current screen was opened with; empty after a reload in the browser. */
export function useRouteParams<N extends keyof RouteParams>(): Partial<NonNullable<RouteParams[N]>>;
export function useRouteParams<P extends object = Record<string, unknown>>(): Partial<P>;
export function useRouteParams(): object {
  return useRoute().params ?? NONE;
}

const BACK: readonly string[] = ['GO_BACK', 'POP'];

/** Whether it is what buttons and swipes back do. */
export const isBack = ({ type }: { type: string }): boolean => BACK.includes(type);

/** Around what waits out of sight until people come back to it: the back button isn't for that, and it follows nothing. */
export const OutOfSightContext = createContext(false);

/**
 * Android's back button, in the browser the Escape key, while the component is shown; a handler that answers true keeps
 * the page. What was drawn last is asked first, however often the others are drawn again.
 */
export function useBackPress(handler: () => boolean): void {
  const isOutOfSight = useContext(OutOfSightContext);
  const press = useEffectEvent(() => !isOutOfSight && handler());
  useEffect(() => onBackButton(press), []);
}

/** Closes what lies over a page when that gives way to another one; see `onPageGivesWay`. */
export function usePageGivesWay(close: () => void): void {
  const giveWay = useEffectEvent(close);
  useEffect(() => onPageGivesWay(giveWay), []);
}
