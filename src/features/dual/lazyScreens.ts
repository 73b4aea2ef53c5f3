/*
 * Maps the feature's route names to pages that load on demand, each with the groups of texts that
 * it needs. lazyScreenWith works in two steps: it takes the names of the groups first, and the
 * function it returns takes the import. The loaders below keep the result of the first step, so
 * pages with equal needs share one list. As the imports sit inside functions, reading this module
 * doesn't load the pages.
 */
import type { ReactNode } from 'react';
import { MainRouterName } from '@/core/navigation/routes';
import type { PostOrderParams } from '@/lib/trade/wireExperts';
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * Brings the 'dual' texts alone. A page that shows texts of another group needs one of the wider
 * loaders.
 */
const lazyScreen = lazyScreenWith('dual');
/** For pages with the form that invests: loads the texts of that form, too. */
const lazyProducts = lazyScreenWith('dual', 'bots', 'botDetail', 'botLife', 'orderForms', 'trading', 'identity');

/**
 * The groups of lazyProducts plus 'dualPlans' and 'markets'. The list is written out in full, so a
 * group added to lazyProducts doesn't arrive here by itself.
 */
const lazyProfit = lazyScreenWith(
  'dual',
  'dualPlans',
  'bots',
  'botDetail',
  'botLife',
  'orderForms',
  'trading',
  'identity',
  'markets',
);
/**
 * For pages about investments already made, and for sharing them.
 */
const lazyRecords = lazyScreenWith('dual', 'dualRecords');

/** An investment that is attached to a post. */
export const AttachedStructured = lazyRecords<{ attached: PostOrderParams; action?: ReactNode; isPicture?: boolean }>(
  () => import('./sharing/AttachedStructured'),
);

/**
 * The keys are the names that other code uses: the invest form calls screens.DualOrders.preload()
 * and then navigate('DualOrders'), so renaming a key means changing its callers too.
 */
export const screens = {
  FMStakingPage: lazyScreenWith('dual', 'fund', 'staking')(() => import('./screens/EarnPage')),
  DualHome: lazyScreen(() => import('./screens/DualHomePage')),
  DualOrders: lazyScreen(() => import('./screens/DualOrdersPage')),
  DualOrder: lazyScreenWith('dual', 'dualRecords')(() => import('./screens/DualOrderPage')),
  [MainRouterName.DualCoinFMDetails]: lazyProducts(() => import('./screens/DualCoinFMDetailsPage')),
  [MainRouterName.DCFMTrialFundPage]: lazyScreenWith(
    'dual',
    'dualRecords',
    'trading',
    'identity',
  )(() => import('./trial/TrialFundPage')),
  [MainRouterName.DualHistoryOrderPage]: lazyRecords(() => import('./history/HistoryPage')),
  StructuredOverviewPage: lazyRecords(() => import('./overview/OverviewPage')),
  [MainRouterName.StructuredOverviewChooseCoin]: lazyRecords(() => import('./overview/ChooseCoinPage')),
  DualShare: lazyScreenWith('dual', 'dualRecords', 'sharing')(() => import('./sharing/DualSharePage')),
  [MainRouterName.ContentPostChooseStructuredList]: lazyRecords(() => import('./sharing/ChooseStructuredPage')),
  [MainRouterName.ContentPostChooseStructuredDetail]: lazyRecords(() => import('./sharing/ChosenStructuredPage')),
  DualTakeProfitGroups: lazyProfit(() => import('./profit/TakeProfitPage')),
  [MainRouterName.DualCoinZYBProductPage]: lazyProfit(() => import('./profit/ZYBProductPage')),
  DualPlans: lazyProfit(() => import('./plans/PlansPage')),
  [MainRouterName.DualInvestDetailPage]: lazyProfit(() => import('./plans/PlanPage')),
  [MainRouterName.DualInvestExam]: lazyProfit(() => import('./exam/ExamPage')),
  [MainRouterName.DualInvestExamSuccess]: lazyProfit(() => import('./exam/ExamSuccessPage')),
  dual_investment: lazyProducts(() => import('./screens/DualInvestmentPage')),
  DCFMPolylineChooseDays: lazyScreen(() => import('./screens/ChooseDaysPage')),
  DCFMPolylineChooseStrike: lazyScreen(() => import('./screens/ChooseStrikePage')),
  [MainRouterName.DualCoinFMSearchPage]: lazyProducts(() => import('./screens/DualCoinFMSearchPage')),
};
