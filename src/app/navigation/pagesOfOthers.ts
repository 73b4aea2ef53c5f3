import { CommonActions, type NavigationState } from '@react-navigation/native';
import { AccountManager } from '@/core/account/AccountManager';
import type { AccountFollower } from '@/core/account/accountFollowers';
import { navigationRef } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';

const SIGN_IN: readonly string[] = [MainRouterName.SignIn, MainRouterName.SignUp];

/** Id of the user whose pages are still open because the sign-in ended by itself. */
let owner: string | undefined;

function closePagesBelow(): void {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  const signIn = state?.routes.findLastIndex(({ name }) => SIGN_IN.includes(name)) ?? -1;
  if (!state || signIn < 2) return;
  const routes = [...state.routes.slice(0, 1), ...state.routes.slice(signIn)];
  const next = { ...state, routes, index: routes.length - 1 } as NavigationState;
  navigationRef.dispatch({ ...CommonActions.reset(next), target: state.key });
}

/**
 * Closes the pages of another user. The same user goes on at the same page after signing in again; somebody else begins
 * at the start, since pages may show what the user before had typed, or tell of documents that only they handed in.
 */
export const pagesOfOthers: AccountFollower = {
  userChanged({ userId }, previous) {
    if (!userId) owner = AccountManager.shared.signExpiredModalShown ? previous.userId : undefined;
    else if (owner && owner !== userId) closePagesBelow();
  },
};
