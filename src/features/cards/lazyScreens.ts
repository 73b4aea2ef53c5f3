/*
 * Maps the card routes to their pages, each behind a dynamic import, so that this map can be
 * loaded without loading the pages.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * The names given here apply to each screen below.
 */
const lazyScreen = lazyScreenWith('cards', 'fundingAccounts', 'bankPayment', 'paymentFailures', 'identity', 'tools');

export const screens = {
  [MainRouterName.AddCashDebitCard]: lazyScreen(() => import('./AddCashDebitCardPage')),
  [MainRouterName.AddCashResult]: lazyScreen(() => import('./AddCashResultPage')),
  [MainRouterName.ApplePay]: lazyScreen(() => import('./ApplePayPage')),
  [MainRouterName.CreateDebitAccountForm]: lazyScreen(() => import('./adding/AddCardPage')),
};
