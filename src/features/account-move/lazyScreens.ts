/*
 * Ties the earlier orders' route to a page whose module is imported on demand.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('accountMove');

export const screens = {
  [MainRouterName.AccountUpdateOrderPage]: lazyScreen(() => import('./AccountUpdateOrderPage')),
};
