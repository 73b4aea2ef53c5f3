/*
 * Maps route names to chart screens whose code is imported lazily. Two loaders come from
 * `lazyScreenWith`: the combined screens use the one that also names 'combinedCharts', the others
 * need just 'charts' and 'markets'.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('charts', 'markets');

const lazyCombined = lazyScreenWith('charts', 'markets', 'combinedCharts');

export const screens = {
  [MainRouterName.CoinMarket]: lazyScreen(() => import('./screens/CoinMarketPage')),
  [MainRouterName.CombinedMarket]: lazyCombined(() => import('./combined/CombinedMarketPage')),
  [MainRouterName.MyCombineKlinePage]: lazyCombined(() => import('./combined/MyCombineKlinePage')),
  DefaultAreaSetting: lazyScreen(() => import('./screens/DefaultAreaSettingPage')),
  FullTradingViewPage: lazyScreen(() => import('./screens/FullTradingViewPage')),
};
