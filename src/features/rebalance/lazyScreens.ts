/*
 * Maps the names of the rebalance pages to screens whose modules are imported through functions.
 * The keys are the page names that routes.ts declares parameters for, so a page has to be renamed
 * in both places.
 */
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * One shared list for all the screens below, so a page that starts to need another group gets it
 * by adding the name here, and the other pages get it too.
 */
const lazyScreen = lazyScreenWith(
  'bots',
  'botDetail',
  'botLife',
  'orderForms',
  'rebalanceEdit',
  'rebalanceForm',
  'rebalanceRules',
);

export const screens = {
  SRDoubleChooseCoin: lazyScreen(() => import('./choosers/SRDoubleChooseCoin')),
  SRMultiChooseCoin: lazyScreen(() => import('./choosers/SRMultiChooseCoin')),
  SRMutilChoosePickCoinsPage: lazyScreen(() => import('./choosers/SRMutilChoosePickCoinsPage')),
  SRMultiChooseCoinIndexPage: lazyScreen(() => import('./indices/SRMultiChooseCoinIndexPage')),
  SRMultiChooseCoinImmutablePage: lazyScreen(() => import('./indices/SRMultiChooseCoinImmutablePage')),
  SRChangeCoinsPage: lazyScreen(() => import('./edit/SRChangeCoinsPage')),
  SRCoinAndPortfolioEditPage: lazyScreen(() => import('./edit/SRCoinAndPortfolioEditPage')),
  SRTriggerPriceSetting: lazyScreen(() => import('./rules/SRTriggerPriceSetting')),
};
