import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { MainTabRouterName } from './routes';

/** The parts of a navigation state that are read here. A nested navigator that was never shown has no `index` yet. */
export interface RouteState {
  index?: number;
  routes: readonly { name: string; state?: RouteState }[];
}

/** The focused route of each level, outermost first. */
function* focusedChain(state: RouteState | undefined) {
  for (let level = state; level; ) {
    const route: RouteState['routes'][number] | undefined = level.routes[level.index ?? 0];
    if (!route) return;
    yield { route, level };
    level = route.state;
  }
}

function pageInside(state: RouteState | undefined, tab: string): string | null {
  for (const { route } of focusedChain(state)) {
    if (route.name === tab) return route.state?.routes[route.state.index ?? 0]?.name ?? null;
  }
  return null;
}

export const RouterResolver = {
  getTopRouteName(state: RouteState | undefined): string {
    let name = '';
    for (const { route } of focusedChain(state)) name = route.name;
    return name;
  },

  getTopTradeRouteName: (state: RouteState | undefined) => pageInside(state, MainTabRouterName.TRADE),
  getTopFutureRouteName: (state: RouteState | undefined) => pageInside(state, MainTabRouterName.FUTURE),
  getTopArbitrageRouteName: (state: RouteState | undefined) => pageInside(state, MainTabRouterName.ARBITRAGE),

  /** How many pages to close to get back to `name`; 0 when `name` is the first page of its stack. */
  getPopPageCount(state: RouteState | undefined, name: string): number {
    for (const { level } of focusedChain(state)) {
      const position = level.routes.findIndex((route) => route.name === name);
      if (position > 0) return level.routes.length - 1 - position;
    }
    return 0;
  },
};

/**
 * Makes a function that stores the current page, but only when the page has changed: the navigation state changes far
 * more often.
 */
function recorder(pageOf: (state: RouteState | undefined) => string | null, key: string) {
  let recorded: string | null = null;
  return (state: RouteState | undefined): void => {
    const page = pageOf(state);
    if (!page || page === recorded) return;
    recorded = page;
    void LocalStorageManager.set(key, page);
  };
}

export const recordTradeTabPosition = recorder(
  RouterResolver.getTopTradeRouteName,
  LocalStorageKey.KEY_APP_DEFAULT_TRADE_TAB,
);
export const recordFutureTabPosition = recorder(
  RouterResolver.getTopFutureRouteName,
  LocalStorageKey.KEY_APP_DEFAULT_FUTURE_TAB,
);
export const recordArbitrageTabPosition = recorder(
  RouterResolver.getTopArbitrageRouteName,
  LocalStorageKey.KEY_APP_DEFAULT_ARBITRAGE_TAB,
);
