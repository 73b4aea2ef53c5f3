/*
 * Ties the withdrawal route to its page, whose code is imported by a function instead of at once.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

export const screens = {
  [MainRouterName.USDWithdraw]: lazyScreenWith(
    'usdWithdraw',
    'dollars',
    'identity',
    'uploads',
    'verification',
    'walletErrors',
    'tools',
  )(() => import('./USDWithdrawPage')),
};
