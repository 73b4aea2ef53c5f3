import { CommonActions, type NavigationState } from '@react-navigation/native';

export interface SessionPage {
  name: string;
  params: object;
  /** The page on top, when it is of this name, goes on with the new parameters. */
  inPlace?: boolean;
}

/**
 * Puts a page right over the one that runs an account session, in place of whatever the session showed there before.
 * Without a page the session's own goes to the top again.
 */
export const showOver = (opener: string, page?: SessionPage) => (state: NavigationState) => {
  const place = state.routes.findIndex(({ key }) => key === opener);
  const top = state.routes[state.index];
  const key = page?.inPlace && top?.name === page.name ? top.key : undefined;
  const kept = state.routes.slice(0, place + 1);
  const routes = page ? [...kept, { key, name: page.name, params: page.params }] : kept;
  return CommonActions.reset({ ...state, routes, index: routes.length - 1 } as NavigationState);
};
