import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('bankPayment', 'funds');

export const screens = {
  [MainRouterName.StripeACH]: lazyScreen(() => import('./screens/StripeACH')),
  [MainRouterName.StripeBuyResult]: lazyScreen(() => import('./screens/StripeBuyResultPage')),
};
