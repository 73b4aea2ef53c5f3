import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';
import { needLoginPages } from '@/core/navigation/routes';
import { AppState } from '@/core/store/AppState';

function guarded<A extends NavigationAction>(action: A): A {
  const name = action.payload && 'name' in action.payload ? action.payload.name : undefined;
  if (typeof name !== 'string' || !needLoginPages.includes(name)) return action;
  if (AppState.getState().accountInfo.userId) return action;
  return { type: 'NAVIGATE', payload: { name: 'SignIn', params: {} }, source: action.source } as A;
}

/** Sends a signed-out user to the sign-in in place of a page that needs one, however the page is asked for. */
export const loginGuard = <S extends NavigationState, A extends NavigationAction>(
  original: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction: (state, action, options) => original.getStateForAction(state, guarded(action), options),
});
