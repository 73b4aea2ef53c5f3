/*
 * Ties the four routes for payments from a linked account to their screens. Each import sits
 * inside a function, so a screen's module is requested when that function is called.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith(
  'linkedBanks',
  'bankPayment',
  'funds',
  'fundingAccounts',
  'paymentFailures',
  'uploads',
  'verification',
);

export const screens = {
  [MainRouterName.AddCashACH]: lazyScreen(() => import('./screens/AddCashACHPage')),
  [MainRouterName.AddCashACHPreview]: lazyScreen(() => import('./screens/AddCashACHPreviewPage')),
  [MainRouterName.AddCashACHVerifyCode]: lazyScreen(() => import('./screens/ACHVerifyCodePage')),
  [MainRouterName.ACHResult]: lazyScreen(() => import('./screens/ACHResultPage')),
};
