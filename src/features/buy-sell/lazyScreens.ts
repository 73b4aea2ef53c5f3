import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

export const BuySellTab = lazyScreenWith(
  'manualTrade',
  'trading',
  'identity',
)(() => import('./screens/BuySellTabPage'));

const lazyHelp = lazyScreenWith('buyCrypto', 'bots', 'funds', 'identity');
const lazyChoice = lazyScreenWith('buyCrypto', 'search');

export const screens = {
  [MainRouterName.BuyCryptoChooseAsset]: lazyChoice(() => import('./assets/BuyCryptoChooseAssetPage')),
  [MainRouterName.SellCryptoChooseAsset]: lazyChoice(() => import('./assets/SellCryptoChooseAssetPage')),
  [MainRouterName.ChooseAsset]: lazyChoice(() => import('./assets/ChooseAssetPage')),
  TradingBNEHelp: lazyHelp(() => import('./shortfall/TradingBNEHelp')),
  TradingBNESwapList: lazyHelp(() => import('./shortfall/TradingBNESwapList')),
  [MainRouterName.BuyCryptoResult]: lazyScreenWith('buyCrypto')(() => import('./result/BuyCryptoResultPage')),
};
