import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('arbitrage', 'markets', 'orderForms', 'botCreate');

/** The last page of the markets' rankings. */
export const FundingRank = lazyScreen<{ isActive: boolean }>(() => import('./rank/MarketFutureSpotPageView'));

export const screens = {
  futureSpotArbitrage: lazyScreenWith(
    'arbitrage',
    'botCreate',
    'bots',
    'botDetail',
    'botLife',
    'orderForms',
  )(() => import('./create/ArbitrageScreen')),
  MarketFutureSpotPage: lazyScreenWith('arbitrage', 'markets', 'search')(() => import('./rank/MarketFutureSpotPage')),
  FSARiskPlan: lazyScreen(() => import('./riskPlan/FSARiskPlan')),
  CMFeeRatePage: lazyScreen(() => import('./pickers/CMFeeRatePage')),
  CMFSAInvestChooseCoin: lazyScreen(() => import('./pickers/CMFSAInvestChooseCoin')),
  CMFSAReduceChooseCoin: lazyScreen(() => import('./pickers/CMFSAReduceCoinList')),
};
