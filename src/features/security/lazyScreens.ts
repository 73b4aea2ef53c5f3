/*
 * Maps the route names of the security pages to screens that load on demand. Each import() sits
 * inside a function, so building this map doesn't load the pages. The three loaders differ only in
 * the names they give to lazyScreenWith, which must cover the texts that their pages use.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('security', 'settings', 'verification');
/** Times such as "3 hours ago" are among the texts of "bots". */
const lazyDevicesScreen = lazyScreenWith('security', 'settings', 'bots');
/**
 * The pages for closing the account, and the identity check among them, need "closeAccount" on top
 * of what the other pages use.
 */
const lazyClosingScreen = lazyScreenWith('closeAccount', 'security', 'settings', 'verification');

/**
 * The keys are what navigation calls refer to: popTo(MainRouterName.GoogleAuth) after an unbinding
 * leads to the entry with that key, for example. A renamed key has to change in those calls too.
 */
export const screens = {
  Security: lazyScreen(() => import('./screens/SecurityPage')),
  [MainRouterName.MultiFactorAuth]: lazyScreen(() => import('./screens/MultiFactorAuthPage')),
  [MainRouterName.GoogleAuth]: lazyScreen(() => import('./screens/GoogleAuthPage')),
  [MainRouterName.BindOtpPage]: lazyScreen(() => import('./screens/BindOtpPage')),
  GoogleAuthUnBind: lazyScreen(() => import('./screens/GoogleAuthUnBindPage')),
  [MainRouterName.AccountBind]: lazyScreen(() => import('./screens/AccountBindPage')),
  [MainRouterName.SignedDevices]: lazyDevicesScreen(() => import('./screens/SignedDevicesPage')),
  GAUnbindSuccess: lazyScreen(() => import('./screens/GAUnbindSuccessPage')),
  ResetOtpBotChoose: lazyScreen(() => import('./screens/ResetOtpBotChoosePage')),
  [MainRouterName.CloseAccountTipsPage]: lazyClosingScreen(() => import('./screens/CloseAccountTipsPage')),
  [MainRouterName.CloseAccountCheckAssetPage]: lazyClosingScreen(() => import('./screens/CloseAccountCheckAssetPage')),
  [MainRouterName.AccountKycVerifyPage]: lazyClosingScreen(() => import('./screens/AccountKycVerifyPage')),
  RegisterTimeRange: lazyScreen(() => import('./screens/RegisterTimeRangePage')),
};
