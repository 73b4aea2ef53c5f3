import { lazyScreenWith } from '@/ui/lazyScreen';
import './detail/routes';
import './routes';

const lazyScreen = lazyScreenWith('orderForms', 'rebalanceEdit', 'rebalanceForm', 'rebalanceRules');
const lazyDetail = lazyScreenWith(
  'bots',
  'botDetail',
  'botLife',
  'manualTrade',
  'martingaleForm',
  'rebalanceDetail',
  'rebalanceEdit',
  'rebalanceLife',
  'rebalanceRules',
);

export const screens = {
  SmartRebalanceDetail: lazyDetail(() => import('./detail/SmartRebalanceDetail')),
  SRDoubleChooseCoin: lazyScreen(() => import('./choosers/SRDoubleChooseCoin')),
  SRMultiChooseCoin: lazyScreen(() => import('./choosers/SRMultiChooseCoin')),
  SRMutilChoosePickCoinsPage: lazyScreen(() => import('./choosers/SRMutilChoosePickCoinsPage')),
  SRMultiChooseCoinIndexPage: lazyScreen(() => import('./indices/SRMultiChooseCoinIndexPage')),
  SRMultiChooseCoinImmutablePage: lazyScreen(() => import('./indices/SRMultiChooseCoinImmutablePage')),
  SRChangeCoinsPage: lazyScreen(() => import('./edit/SRChangeCoinsPage')),
  SRCoinAndPortfolioEditPage: lazyScreen(() => import('./edit/SRCoinAndPortfolioEditPage')),
  SRTriggerPriceSetting: lazyScreen(() => import('./rules/SRTriggerPriceSetting')),
};
