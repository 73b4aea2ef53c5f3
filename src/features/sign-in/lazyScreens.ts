import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('signIn');

export const screens = {
  [MainRouterName.SignIn]: lazyScreen(() => import('./screens/SignInPage')),
  [MainRouterName.SignUp]: lazyScreen(() => import('./screens/SignUpPage')),
  [MainRouterName.SetPassword]: lazyScreen(() => import('./screens/SetPasswordPage')),
  [MainRouterName.ResetPassword]: lazyScreen(() => import('./screens/ResetPasswordPage')),
  [MainRouterName.TwoStepVerify]: lazyScreen(() => import('./screens/TwoStepVerifyPage')),
  [MainRouterName.VerifyCode]: lazyScreen(() => import('./screens/VerifyCodePage')),
  [MainRouterName.AreaCodePage]: lazyScreen(() => import('./screens/AreaCodePage')),
  [MainRouterName.CreateNewAccountWithGmail]: lazyScreen(() => import('./screens/CreateNewAccountPage')),
  SignUpSuccess: lazyScreen(() => import('./screens/SignUpSuccessPage')),
};
