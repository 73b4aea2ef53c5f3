/*
 * Loads the pages of the sign-in through dynamic imports, keyed by route name.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * Shared by all pages here except `SignUpSuccess`, which names `identity` in place of
 * `verification`. `useSignUp` calls `preload` on two of the results.
 */
const lazyScreen = lazyScreenWith('signIn', 'verification');

export const SignInFirst = lazyScreen(() => import('./screens/SignInFirstPage'));

export const screens = {
  [MainRouterName.SignIn]: lazyScreen(() => import('./screens/SignInPage')),
  [MainRouterName.SignUp]: lazyScreen(() => import('./screens/SignUpPage')),
  [MainRouterName.SetPassword]: lazyScreen(() => import('./screens/SetPasswordPage')),
  [MainRouterName.ResetPassword]: lazyScreen(() => import('./screens/ResetPasswordPage')),
  [MainRouterName.CreateNewAccountWithGmail]: lazyScreen(() => import('./screens/CreateNewAccountPage')),
  SignUpSuccess: lazyScreenWith('signIn', 'identity')(() => import('./screens/SignUpSuccessPage')),
};
