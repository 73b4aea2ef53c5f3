import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';
import { isForVisitors } from '@/core/navigation/visitorPages';
import { AppState } from '@/core/store/AppState';

function guarded<A extends NavigationAction>(action: A, pages: readonly string[]): A {
  const name = action.payload && 'name' in action.payload ? action.payload.name : undefined;
  if (typeof name !== 'string' || !pages.includes(name) || isForVisitors(name)) return action;
  const { isInitialized, userId } = AppState.getState().accountInfo;
  // Before the app knows who is signed in, the page opens and waits by itself.
  if (userId || !isInitialized) return action;
  return { type: 'NAVIGATE', payload: { name: 'SignIn', params: {} }, source: action.source } as A;
}

/** Opens the sign-in for a signed-out user in place of a page that needs one, however the page is asked for. */
export const loginGuard = <S extends NavigationState, A extends NavigationAction>(
  original: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction: (state, action, options) =>
    original.getStateForAction(state, guarded(action, options.routeNames), options),
});
