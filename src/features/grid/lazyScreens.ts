/*
 * Maps route names to lazily imported grid screens, each with the list of named groups that its
 * loader asks for.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * The two record pages and the margin page share this loader, so a change to its list affects all
 * three.
 */
const lazyRecordScreen = lazyScreenWith('gridRecords', 'bots', 'botDetail', 'botLife', 'orderForms');

const lazyTrialScreen = lazyScreenWith('trialFund', 'trading', 'identity');

/**
 * The keys have to match the names used in navigation: MarginSettingPage reads its parameters
 * under MarginSetting.
 */
export const screens = {
  [MainRouterName.TrialFund]: lazyTrialScreen(() => import('./trialFund/TrialFundScreen')),
  [MainRouterName.TrialFundSuccess]: lazyTrialScreen(() => import('./trialFund/TrialFundSuccessScreen')),
  BotStrategyDetail: lazyScreenWith('strategies')(() => import('./choice/BotStrategyDetail')),
  GridStrategyList: lazyScreenWith(
    'strategies',
    'markets',
    'botCreate',
  )(() => import('./strategies/AIStrategyListScreen')),
  GridPositionChangeRecordPage: lazyRecordScreen(() => import('./records/GridPositionRecordPage')),
  gridLoanInterestPage: lazyRecordScreen(() => import('./records/GridLoanInterestPage')),
  MarginSetting: lazyRecordScreen(() => import('./margin/MarginSettingPage')),
};
