/*
 * Binds route names of the bot pages to lazily imported components. Each page's `import()` sits
 * inside a function, so its module is requested when that function is called and not by importing
 * this module. The names given first to `lazyScreenWith` differ from page to page, and the helpers
 * below hold the sets that several pages share.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { FORM_TEXTS, VIEW_TEXTS } from './areas';

const lazyScreen = lazyScreenWith('bots', 'botLife', 'signIn');

export const BotTab = lazyScreen(() => import('./screens/BotTabPage'));
const lazyCreateScreen = lazyScreenWith(...FORM_TEXTS);

export const BotPageShareView = lazyScreenWith('bots', 'botCopies')(() => import('./share/BotPageShareView'));

/** Gives a bot's form what it needs to create the bot, on pages other than the one for new bots. */
export const BotFormHost = lazyCreateScreen(() => import('./create/PlaceContainer'));

/**
 * One component serves every name of the bot's page below, so the name in a link doesn't decide
 * what is shown; `openBot` passes the order's type as a parameter.
 */
const BotDetail = lazyScreenWith(...VIEW_TEXTS)(() => import('./detail/BotDetailPage'));

/**
 * The keys must match what callers navigate to: `noteOperation`, for example, opens 'BotOrderNote'
 * by that very string.
 */
export const screens = {
  BotDetail,
  // Links name this page differently for each kind of bot.
  BitfinexLendingOrderDetail: BotDetail,
  [MainRouterName.EnhancedAipOrderDetail]: BotDetail,
  FSAOrderDetail: BotDetail,
  MTGDetail: BotDetail,
  SCOrderDetail: BotDetail,
  SmartRebalanceDetail: BotDetail,
  dcaOrderDetail: BotDetail,
  gridProDetail: BotDetail,
  twapOrderDetail: BotDetail,

  [MainRouterName.BotDataPage]: lazyCreateScreen(() => import('./create/BotDataEmptyView')),
  [MainRouterName.CreateBotDetails]: lazyCreateScreen(() => import('./create/CreateBotDetailsPage')),
  CreateCopyRankBot: lazyCreateScreen(() => import('./create/CreateCopyRankBotPage')),
  [MainRouterName.BotAboutPage]: lazyScreenWith(
    'bots',
    'botLife',
    'botCopies',
  )(() => import('./operations/BotAboutPage')),
  BotOrderNote: lazyScreen(() => import('./operations/BotOrderNotePage')),
  [MainRouterName.ShareGuideModalPage]: lazyScreen(() => import('./release/ProfitShareResultPage')),
  [MainRouterName.ShareModalV3]: lazyScreenWith('sharing', ...VIEW_TEXTS)(() => import('./share/BotSharePage')),
  [MainRouterName.GridProfitWithdraw]: lazyScreen(() => import('./records/GridProfitWithdrawPage')),
  BotCreateBtnSetting: lazyScreenWith('bots', 'settings')(() => import('./screens/BotCreateBtnSettingPage')),
  [MainRouterName.HistoryOrder]: lazyScreen(() => import('./screens/HistoryOrderPage')),
};
