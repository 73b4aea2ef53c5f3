/*
 * Maps the routes of the wire deposit to screens that load lazily, all made by one `lazyScreen` so
 * that they share its four names.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('wireDeposit', 'bankPayment', 'identity', 'settings');

export const screens = {
  [MainRouterName.DepositUSDPage]: lazyScreen(() => import('./wire/DepositUSDPage')),
  [MainRouterName.DepositUSDRecipientDetails]: lazyScreen(() => import('./wire/DepositUSDRecipientDetails')),
  [MainRouterName.DepositUSDSuccess]: lazyScreen(() => import('./wire/DepositUSDSuccess')),
};
