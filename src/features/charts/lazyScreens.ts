import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('charts', 'markets');

export const screens = {
  [MainRouterName.CoinMarket]: lazyScreen(() => import('./screens/CoinMarketPage')),
  DefaultAreaSetting: lazyScreen(() => import('./screens/DefaultAreaSettingPage')),
  FullTradingViewPage: lazyScreen(() => import('./screens/FullTradingViewPage')),
};
