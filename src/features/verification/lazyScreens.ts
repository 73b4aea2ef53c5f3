/*
 * Maps the route names of the verification pages to screens whose modules load through dynamic
 * imports, so listing a page here doesn't load its code.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('verification');

/**
 * Most pages need just the 'verification' loader above; the waiting page names 'identity' as well,
 * so it builds its own.
 */
export const screens = {
  [MainRouterName.TwoStepVerify]: lazyScreen(() => import('./screens/TwoStepVerifyPage')),
  [MainRouterName.VerifyCode]: lazyScreen(() => import('./screens/VerifyCodePage')),
  [MainRouterName.MultiVerifyCodesPage]: lazyScreen(() => import('./screens/MultiVerifyCodesPage')),
  [MainRouterName.HyperLinkPage]: lazyScreen(() => import('./screens/HyperLinkPage')),
  [MainRouterName.verifyWaiting]: lazyScreenWith(
    'verification',
    'identity',
  )(() => import('./screens/VerifyWaitingPage')),
  [MainRouterName.AreaCodePage]: lazyScreen(() => import('./screens/AreaCodePage')),
};
