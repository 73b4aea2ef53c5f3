import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

export const BuySellTab = lazyScreenWith(
  'manualTrade',
  'trading',
  'identity',
)(() => import('./screens/BuySellTabPage'));

const lazyChoice = lazyScreenWith('buyCrypto', 'search');

export const screens = {
  [MainRouterName.BuyCryptoChooseAsset]: lazyChoice(() => import('./assets/BuyCryptoChooseAssetPage')),
  [MainRouterName.SellCryptoChooseAsset]: lazyChoice(() => import('./assets/SellCryptoChooseAssetPage')),
  [MainRouterName.ChooseAsset]: lazyChoice(() => import('./assets/ChooseAssetPage')),
  [MainRouterName.BuyCryptoResult]: lazyScreenWith('buyCrypto')(() => import('./result/BuyCryptoResultPage')),
};
