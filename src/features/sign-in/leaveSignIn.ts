import { CommonActions, type NavigationState, StackActions } from '@react-navigation/native';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { MainRouterName, MainTabRouterName } from '@/core/navigation/routes';
import { type WayOn, wayOnOf } from '@/core/navigation/wayOn';

const OWN_PAGES: readonly string[] = [
  MainRouterName.SignIn,
  MainRouterName.SignUp,
  MainRouterName.TwoStepVerify,
  MainRouterName.SetPassword,
  MainRouterName.CreateNewAccountWithGmail,
];

const isOwn = ({ name }: { name: string }): boolean => OWN_PAGES.includes(name);
const isTab = (name: string): name is MainTabRouterName => name in MainTabRouterName;

/** Closes every page and shows one of the tabs. */
export function showTab(tab: MainTabRouterName): void {
  navigationRef.dispatch(StackActions.popToTop());
  navigate(`${MainRouterName.main}.${tab}`);
}

type Routes = readonly { name: string; params?: object }[];

/**
 * Closes the pages of a sign-in or sign-up, with all pages above them. `nextOf` gets the pages below, and answers those
 * that shall be open.
 */
function closeOwnPages(nextOf: (before: Routes) => Routes): void {
  const state = navigationRef.getRootState();
  const first = state?.routes.findIndex(isOwn) ?? -1;
  // The user has gone elsewhere by now.
  if (!state || first < 1) return;
  const routes = nextOf(state.routes.slice(0, first));
  const next = { ...state, routes, index: routes.length - 1 } as NavigationState;
  navigationRef.dispatch({ ...CommonActions.reset(next), target: state.key });
}

/** Opens the page that the user wanted, or goes back to where they were before they signed in. */
export function leaveSignIn({ backRouterName, backRouterParams: params }: WayOn): void {
  if (backRouterName && isTab(backRouterName)) {
    showTab(backRouterName);
    return;
  }
  closeOwnPages((before) => {
    if (!backRouterName) return before;
    const place = before.findLastIndex(({ name }) => name === backRouterName);
    // With `params`, a page that is open already may show something else: a new one opens.
    if (place < 0 || params) return [...before, { name: backRouterName, params }];
    return before.slice(0, place + 1);
  });
}

/** Page to which the open sign-in would lead, for a sign-in that takes its place. */
export function wayOnOfSignIn(): WayOn {
  const { routes = [] } = navigationRef.getRootState() ?? {};
  const signIn = routes.find(({ name }) => name === MainRouterName.SignIn);
  const wayOn = wayOnOf(signIn?.params ?? {});
  // The page below the first page of the sign-in. A sign-up can lie between the two.
  const before = signIn && routes[routes.findIndex(isOwn) - 1];
  if (wayOn.backRouterName || !before) return wayOn;
  const { name, params, state } = before;
  if (name !== MainRouterName.main) return { backRouterName: name, backRouterParams: params };
  return { backRouterName: state?.routes[state.index ?? 0]?.name };
}

export const isSigningIn = (): boolean => navigationRef.getRootState()?.routes.some(isOwn) ?? false;

/** Greets a new user, wherever they are by now. */
export function showWelcome(): void {
  if (isSigningIn()) closeOwnPages((before) => [...before, { name: 'SignUpSuccess' }]);
  else navigate('SignUpSuccess');
}
