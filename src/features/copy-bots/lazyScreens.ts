import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('copyBots');
const lazyReport = lazyScreenWith('copyBots', 'copyBot');

export const screens = {
  [MainRouterName.BotFeedDetail]: lazyScreenWith(
    'copyBots',
    'copyBot',
    'bots',
    'botCreate',
    'botDetail',
    'botLife',
    'identity',
    'orderForms',
    'recurringBuyRules',
    'trading',
  )(() => import('./screens/CopyBotPage')),
  [MainRouterName.HomeRobotProfitRanking]: lazyScreen(() => import('./screens/RobotProfitRankPage')),
  [MainRouterName.GridV4BotReportDayListPage]: lazyReport(() => import('./screens/GridDaysPage')),
  [MainRouterName.GridV4BotReportDayDetailPage]: lazyReport(() => import('./screens/GridDayPage')),
};
