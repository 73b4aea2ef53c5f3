import { createNavigationContainerRef, type ParamListBase, StackActions } from '@react-navigation/native';
import { filter, type MonoTypeOperatorFunction, Subject, takeUntil } from 'rxjs';
import { AppState } from '../store/AppState';
import { MainRouterName, type Route, type RouteParams, type StackRoute } from './routes';
import { isForVisitors } from './visitorPages';

export const navigationRef = createNavigationContainerRef<ParamListBase>();

/** Key of the page on top of the app's stack; nothing before there is one. */
export function pageOnTop(): string | undefined {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  return state?.routes[state.index]?.key;
}

/** Sends the key of a page that gives way to another one, or nothing when all pages above the tabs do. */
const closings = new Subject<string | undefined>();

/**
 * Closes the questions and sheets of the page on top, except those that the user may not leave: another page takes its
 * place.
 */
export const leavePage = (): void => closings.next(pageOnTop());

/**
 * Calls `react` when the page on top gives way to another one, or when the user goes to one of the tabs. Whatever lies
 * over the page would cover the next one.
 */
export function onPageGivesWay(react: () => void): () => void {
  const page = pageOnTop();
  const following = closings.subscribe((key) => {
    if (key === undefined || key === page) react();
  });
  return () => following.unsubscribe();
}

const isSignedOut = (): boolean => !AppState.store?.getState().accountInfo.userId;

/** Whether the user can't see this page: other pages lie over it, or it waits until its user signs in again. */
export function isPageCovered(key: string | undefined): boolean {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  const place = state?.routes.findIndex((route) => route.key === key) ?? -1;
  const page = state?.routes[place];
  if (!state || !page) return false;
  return place < state.index || (!isForVisitors(page.name) && isSignedOut());
}

/**
 * Drops an answer that leads to a question, once the user has left the page that waited for it. The question would
 * appear over another page.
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

/** Pages that are open only once: going to one of them closes all pages above it. */
const ONCE: readonly string[] = [MainRouterName.main, MainRouterName.withdraw];

/** Closes the questions of a page that the user is led to again: the page may now be about something else. */
function closeQuestionsOf(route: string): void {
  const open = navigationRef.getRootState()?.routes.findLast(({ name }) => name === route);
  if (route === MainRouterName.main) closings.next(undefined);
  else if (open && ONCE.includes(route)) closings.next(open.key);
}

const WAIT = 200;
const MOST_WAITING = 1000;

/** Opens a page once the navigator is ready. Tries for little more than a second. */
function navigateWhenReady(route: string, params: object | undefined, waited = 0): void {
  if (navigationRef.isReady()) {
    closeQuestionsOf(route);
    navigationRef.navigate(route, params, { pop: ONCE.includes(route) });
  } else if (waited <= MOST_WAITING) setTimeout(() => navigateWhenReady(route, params, waited + WAIT), WAIT);
}

type LastOf<N extends string> = N extends `${string}.${infer Rest}` ? LastOf<Rest> : N;

/**
 * The parameters that a screen takes. A screen without an entry in `RouteParams` takes any, and so does a name that is
 * only known when the app runs.
 */
type Arguments<N extends Route> = [LastOf<N>] extends [keyof RouteParams]
  ? undefined extends RouteParams[LastOf<N>]
    ? [params?: RouteParams[LastOf<N>]]
    : [params: RouteParams[LastOf<N>]]
  : [params?: object];

/**
 * Opens a screen from anywhere in the code. Names that come from the configuration go through `openAppRoute`, those of
 * links and web pages through `outsideRoute`.
 */
export function navigate<N extends Route>(name: N, ...[params]: Arguments<N>): void {
  const [route = '', ...nested] = name.split('.');
  const given: object | undefined = params;
  navigateWhenReady(
    route,
    nested.reduceRight<object | undefined>((inner, screen) => ({ screen, params: inner }), given),
  );
}

/** Action for `navigation.dispatch` that opens a screen in place of the current one. */
export const replaceBy = <N extends StackRoute>(name: N, ...[params]: Arguments<N>) =>
  StackActions.replace(name, params);

/** Action for `navigation.dispatch` that goes back to a screen, or opens it if it isn't open. */
export const popTo = <N extends StackRoute>(name: N, ...[params]: Arguments<N>) => StackActions.popTo(name, params);
