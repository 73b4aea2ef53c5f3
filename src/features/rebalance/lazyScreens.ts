import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('orderForms', 'rebalanceForm', 'rebalanceRules');

export const screens = {
  SRDoubleChooseCoin: lazyScreen(() => import('./choosers/SRDoubleChooseCoin')),
  SRMultiChooseCoin: lazyScreen(() => import('./choosers/SRMultiChooseCoin')),
  SRMutilChoosePickCoinsPage: lazyScreen(() => import('./choosers/SRMutilChoosePickCoinsPage')),
  SRMultiChooseCoinIndexPage: lazyScreen(() => import('./indices/SRMultiChooseCoinIndexPage')),
  SRMultiChooseCoinImmutablePage: lazyScreen(() => import('./indices/SRMultiChooseCoinImmutablePage')),
  SRTriggerPriceSetting: lazyScreen(() => import('./rules/SRTriggerPriceSetting')),
};
