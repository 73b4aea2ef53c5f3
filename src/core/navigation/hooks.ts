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

/** Whether a navigation action is one that back buttons and swipes send. */
export const isBack = ({ type }: { type: string }): boolean => BACK.includes(type);

/**
 * True for components that wait out of sight until the user comes back to them. They ignore the back button and follow
 * no live data.
 */
export const OutOfSightContext = createContext(false);

/**
 * Handles Android's back button, or the Escape key in a browser, while the component is shown. A handler that answers
 * true keeps the page. The component drawn last is asked first, however often the others are drawn again.
 */
export function useBackPress(handler: () => boolean): void {
  const isOutOfSight = useContext(OutOfSightContext);
  const press = useEffectEvent(() => !isOutOfSight && handler());
  useEffect(() => onBackButton(press), []);
}

/** Calls `close` for something that lies over a page, when the page gives way to another one; see `onPageGivesWay`. */
export function usePageGivesWay(close: () => void): void {
  const giveWay = useEffectEvent(close);
  useEffect(() => onPageGivesWay(giveWay), []);
}
