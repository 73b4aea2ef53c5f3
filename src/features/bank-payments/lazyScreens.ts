/*
 * Ties two routes to screens that are imported on demand, both made with the names "bankPayment"
 * and "funds".
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('bankPayment', 'funds');

export const screens = {
  [MainRouterName.StripeACH]: lazyScreen(() => import('./screens/StripeACH')),
  [MainRouterName.StripeBuyResult]: lazyScreen(() => import('./screens/StripeBuyResultPage')),
};
