/*
 * Defines the arbitrage screens so that the code of each is fetched by its own dynamic `import`,
 * not together with this module. `lazyScreenWith` takes the names that a screen needs and returns
 * a function, which then takes the loader. Screens with the same names share such a function.
 */
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('arbitrage', 'markets', 'orderForms', 'botCreate');

/**
 * Shared by the history page and the overview page, which need the same longer list of names.
 */
const lazyRecords = lazyScreenWith(
  'arbitrage',
  'arbitrageRecords',
  'arbitrageLife',
  'bots',
  'botDetail',
  'botLife',
  'orderForms',
  'signIn',
);

/** Ranking of funding rates, the last page of the markets' rankings. */
export const FundingRank = lazyScreen<{ isActive: boolean }>(() => import('./rank/MarketFutureSpotPageView'));

/**
 * `CMFSAInvestChooseCoin` is also the name that the sheet for adding money gives to `navigate`, so
 * the two have to change together.
 */
export const screens = {
  futureSpotArbitrage: lazyScreenWith(
    'arbitrage',
    'botCreate',
    'bots',
    'botDetail',
    'botLife',
    'orderForms',
  )(() => import('./create/ArbitrageScreen')),
  FSAHistoryOrderPage: lazyRecords(() => import('./closed/FSAHistoryOrderPage')),
  ArbitrageOverviewPage: lazyRecords(() => import('./overview/ArbitrageOverviewPage')),
  MarketFutureSpotPage: lazyScreenWith('arbitrage', 'markets', 'search')(() => import('./rank/MarketFutureSpotPage')),
  FSARiskPlan: lazyScreen(() => import('./riskPlan/FSARiskPlan')),
  FSAOrderMarginPage: lazyScreenWith(
    'arbitrageLife',
    'arbitrage',
    'bots',
    'botDetail',
    'botLife',
    'orderForms',
  )(() => import('./margin/FSAOrderMarginPage')),
  CMFeeRatePage: lazyScreen(() => import('./pickers/CMFeeRatePage')),
  CMFSAInvestChooseCoin: lazyScreen(() => import('./pickers/CMFSAInvestChooseCoin')),
  CMFSAReduceChooseCoin: lazyScreen(() => import('./pickers/CMFSAReduceCoinList')),
};
