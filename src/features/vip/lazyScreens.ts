/*
 * Ties screen names to pages whose modules are imported through functions, not along with this
 * one.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('vip');

export const screens = {
  [MainRouterName.VipStatusDetail]: lazyScreen(() => import('./screens/VipStatusPage')),
  VipFeePage: lazyScreen(() => import('./screens/VipFeePage')),
};
