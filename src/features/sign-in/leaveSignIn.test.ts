/*
 * Checks where `wayOnOfSignIn` leads for different stacks of pages. Explicit parameters come
 * first, then the page below the sign-in, and for the main page its selected tab.
 */
import { navigationRef } from '@/core/navigation/navigate';
import { wayOnOfSignIn } from './leaveSignIn';

/**
 * Index 1 selects the second route, so the tab to return to is TRADE.
 */
const MAIN = { name: 'main', state: { index: 1, routes: [{ name: 'ZORVIK' }, { name: 'TRADE' }] } };
const FORM = { name: 'CreateBot', params: { shared: '7' } };
const signIn = (params?: object) => ({ name: 'SignIn', params });

test.each([
  ['the form before it', [MAIN, FORM, signIn()], { backRouterName: 'CreateBot', backRouterParams: FORM.params }],
  [
    'the form before the sign-up that led to it',
    [MAIN, FORM, { name: 'SignUp' }, signIn()],
    { backRouterName: 'CreateBot', backRouterParams: FORM.params },
  ],
  ['the tab before it', [MAIN, signIn()], { backRouterName: 'TRADE' }],
  ['what it was told', [MAIN, FORM, signIn({ backRouterName: 'Security' })], { backRouterName: 'Security' }],
  ['nowhere where there is none', [MAIN, FORM, { name: 'ResetPassword' }], {}],
])('a sign-in leads on to %s', (_, routes, wayOn) => {
  // Only `routes` is read from the root state, so the rest can be left out.
  jest.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes } as never);
  expect(wayOnOfSignIn()).toEqual(wayOn);
});
