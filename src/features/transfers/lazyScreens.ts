import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

export const screens = {
  [MainRouterName.dwHistory]: lazyScreenWith('coinHistory')(() => import('./history/HistoryPage')),
  [MainRouterName.dwCoinSelect]: lazyScreenWith('transfers')(() => import('./DWCoinSelectPage')),
};
