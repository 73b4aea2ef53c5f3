/*
 * Ties the pages of buying, selling and converting to dynamic imports. Each import() stands in a
 * function, so evaluating this module loads none of the pages. The tab's page is exported on its
 * own, while the others are in one map whose keys are their route names.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

export const BuySellTab = lazyScreenWith(
  'bankPayment',
  'cards',
  'fundingAccounts',
  'buyCrypto',
  'convert',
  'funds',
  'trading',
  'identity',
  'paymentFailures',
)(() => import('./screens/BuySellTabPage'));

/**
 * These three helpers share a list of names between several pages, so a change to one list reaches
 * each page made with it. The result page below has a list of its own.
 */
const lazyHelp = lazyScreenWith('buyCrypto', 'bots', 'funds', 'identity');
const lazyConversion = lazyScreenWith('convert', 'buyCrypto', 'funds', 'trading', 'identity');
const lazyChoice = lazyScreenWith('buyCrypto', 'search');

export const screens = {
  [MainRouterName.ConvertHistory]: lazyConversion(() => import('./history/ConvertHistoryPage')),
  [MainRouterName.AssetSwap]: lazyConversion(() => import('./small/AssetSwapPage')),
  [MainRouterName.AssetSwapRecords]: lazyConversion(() => import('./small/AssetSwapRecordsPage')),
  [MainRouterName.AssetSwapRecordDetails]: lazyConversion(() => import('./small/AssetSwapRecordDetailsPage')),
  ConvertStableCoin: lazyConversion(() => import('./convert/ConvertStableCoinPage')),
  USDSwap: lazyConversion(() => import('./convert/UsdSwapPage')),
  [MainRouterName.BuyCryptoChooseAsset]: lazyChoice(() => import('./assets/BuyCryptoChooseAssetPage')),
  [MainRouterName.SellCryptoChooseAsset]: lazyChoice(() => import('./assets/SellCryptoChooseAssetPage')),
  [MainRouterName.ChooseAsset]: lazyChoice(() => import('./assets/ChooseAssetPage')),
  TradingBNEHelp: lazyHelp(() => import('./shortfall/TradingBNEHelp')),
  TradingBNESwapList: lazyHelp(() => import('./shortfall/TradingBNESwapList')),
  [MainRouterName.BuyCryptoResult]: lazyScreenWith(
    'buyCrypto',
    'cards',
    'copyBots',
  )(() => import('./result/BuyCryptoResultPage')),
};
