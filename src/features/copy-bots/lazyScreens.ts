import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('copyBots');
/** List of the bots that earned most with a coin. It is part of a page, and as high as its content. */
export const RankedBotsOfCoin = lazyScreen(() => import('./lists/RankedBotsOfCoin'));

/** The bot that a post is about. Part of the post. */
export const CopyBotOverview = lazyScreen(
  () => import('./parts/CopyBotOverview'),
  () => null,
);

const lazyReport = lazyScreenWith('copyBots', 'copyBot');

export const screens = {
  [MainRouterName.BotFeedDetail]: lazyScreenWith(
    'copyBots',
    'copyBot',
    'bots',
    'botCreate',
    'botDetail',
    'botLife',
    'convert',
    'identity',
    'orderForms',
    'recurringBuyRules',
    'trading',
  )(() => import('./screens/CopyBotPage')),
  [MainRouterName.HomeRobotProfitRanking]: lazyScreen(() => import('./screens/RobotProfitRankPage')),
  CopyBotIntro: lazyReport(() => import('./screens/GridIntroPage')),
  CopyBotRank: lazyReport(() => import('./screens/CopiersPage')),
  [MainRouterName.GridV4BotReportDayListPage]: lazyReport(() => import('./screens/GridDaysPage')),
  [MainRouterName.GridV4BotReportDayDetailPage]: lazyReport(() => import('./screens/GridDayPage')),
};
