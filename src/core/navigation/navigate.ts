import { createNavigationContainerRef, type ParamListBase, StackActions } from '@react-navigation/native';
import { filter, type MonoTypeOperatorFunction, Subject, takeUntil } from 'rxjs';
import { AppState } from '../store/AppState';
import { MainRouterName, type Route, type RouteParams, type StackRoute } from './routes';
import { isForVisitors } from './visitorPages';

export const navigationRef = createNavigationContainerRef<ParamListBase>();

/** The key of the page on top of the app's stack; none before there is one. */
export function pageOnTop(): string | undefined {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  return state?.routes[state.index]?.key;
}

/** The keys of pages that close to show another one; none when all above the tabs do. */
const closings = new Subject<string | undefined>();

/** Closes what the page on top has asked, if people may leave it: its page gives way to another one. */
export const leavePage = (): void => closings.next(pageOnTop());

/** Calls back when the page on top gives way, or people go to one of the tabs: what lies over it would cover what comes. */
export function onPageGivesWay(react: () => void): () => void {
  const page = pageOnTop();
  const following = closings.subscribe((key) => {
    if (key === undefined || key === page) react();
  });
  return () => following.unsubscribe();
}

const isSignedOut = (): boolean => !AppState.store?.getState().accountInfo.userId;

/** Whether the page of this key isn't seen: other pages lie over it, or it waits for its user to sign in again. */
export function isPageCovered(key: string | undefined): boolean {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  const place = state?.routes.findIndex((route) => route.key === key) ?? -1;
  const page = state?.routes[place];
  if (!state || !page) return false;
  return place < state.index || (!isForVisitors(page.name) && isSignedOut());
}

/**
 * For an answer that leads to a question: nothing once people have left the page that waits for it. They would be asked
 * over another one.
 */
export function whilePageIsSeen<T>(): MonoTypeOperatorFunction<T> {
  const page = pageOnTop();
  const leaving = closings.pipe(filter((key) => key === undefined || key === page));
  return (answer) =>
    answer.pipe(
      takeUntil(leaving),
      filter(() => !isPageCovered(page)),
    );
}

/** Pages that stand there once: going to one closes what lies above it. */
const ONCE: readonly string[] = [MainRouterName.main, MainRouterName.withdraw];

/** What a page has asked closes when people are led to it anew: it may be about something else by then. */
function closeQuestionsOf(route: string): void {
  const open = navigationRef.getRootState()?.routes.findLast(({ name }) => name === route);
  if (route === MainRouterName.main) closings.next(undefined);
  else if (open && ONCE.includes(route)) closings.next(open.key);
}

const WAIT = 200;
const MOST_WAITING = 1000;

/** Tries until the navigator is there, for little more than a second. */
function navigateWhenReady(route: string, params: object | undefined, waited = 0): void {
  if (navigationRef.isReady()) {
    closeQuestionsOf(route);
    navigationRef.navigate(route, params, { pop: ONCE.includes(route) });
  } else if (waited <= MOST_WAITING) setTimeout(() => navigateWhenReady(route, params, waited + WAIT), WAIT);
}

type LastOf<N extends string> = N extends `${string}.${infer Rest}` ? LastOf<Rest> : N;

/** A name that is only known when the app runs takes any parameters. */
type Arguments<N extends Route> = [LastOf<N>] extends [keyof RouteParams]
  ? undefined extends RouteParams[LastOf<N>]
    ? [params?: RouteParams[LastOf<N>]]
    : [params: RouteParams[LastOf<N>]]
  : [params?: object];

/**
 * Opens a screen from anywhere. Names of the configuration go through `openAppRoute`, those of links and web pages through
 * `outsideRoute`.
 */
export function navigate<N extends Route>(name: N, ...[params]: Arguments<N>): void {
  const [route = '', ...nested] = name.split('.');
  const given: object | undefined = params;
  navigateWhenReady(
    route,
    nested.reduceRight<object | undefined>((inner, screen) => ({ screen, params: inner }), given),
  );
}

/** For `navigation.dispatch`: a screen in place of this one. */
export const replaceBy = <N extends StackRoute>(name: N, ...[params]: Arguments<N>) =>
  StackActions.replace(name, params);

/** For `navigation.dispatch`: back to a screen, which is opened where there is none. */
export const popTo = <N extends StackRoute>(name: N, ...[params]: Arguments<N>) => StackActions.popTo(name, params);
