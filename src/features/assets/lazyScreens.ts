/*
 * Maps the routes of the asset pages to their screens. Each `import()` sits in a function of its
 * own, so building this map doesn't load any of the pages by itself.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith(
  'assets',
  'wallet',
  'bots',
  'botCreate',
  'botDetail',
  'botLife',
  'orderForms',
  'funds',
  'identity',
  'markets',
  'charts',
  'settings',
  'signIn',
  'staking',
);

export const screens = {
  WalletPage: lazyScreen(() => import('./screens/WalletPage')),
  HoldingPlace: lazyScreen(() => import('./screens/HoldingPlacePage')),
  [MainRouterName.MyTradeFreeBalance]: lazyScreen(() => import('./screens/FreeBalanceListPage')),
  [MainRouterName.StrategyFrozenBalance]: lazyScreen(() => import('./screens/CoinHoldersPage')),
};
