import { MainRouterName, type StackRoute } from './routes';

/**
 * The pages that anybody may open. Every other page is about its user, those to come too: it asks for the sign-in first,
 * and nobody else sees it.
 */
const VISITOR_PAGES: ReadonlySet<string> = new Set<StackRoute>([
  MainRouterName.main,

  MainRouterName.SignIn,
  MainRouterName.SignUp,
  MainRouterName.CreateNewAccountWithGmail,
  MainRouterName.ResetPassword,
  MainRouterName.SetPassword,
  MainRouterName.TwoStepVerify,
  MainRouterName.VerifyCode,
  MainRouterName.AreaCodePage,
  // It shows how a check goes to whoever comes from the web, and asks for the sign-in itself.
  MainRouterName.KycResultPage,

  MainRouterName.HomeSearchPage,
  MainRouterName.SymbolSearch,
  MainRouterName.symbolPicker,
  MainRouterName.CoinMarket,
  MainRouterName.CombinedMarket,
  MainRouterName.MyCombineKlinePage,
  MainRouterName.MarketPriceSetting,
  'DefaultAreaSetting',
  'FullTradingViewPage',
  'MarketFutureSpotPage',

  // People try the forms before they have an account.
  MainRouterName.CreateBot,
  MainRouterName.CreateBotDetails,
  'CreateCopyRankBot',
  MainRouterName.BotDataPage,
  MainRouterName.BotAboutPage,
  MainRouterName.TrialFund,
  'BotStrategyDetail',
  'GridStrategyList',
  'futureSpotArbitrage',
  'CMFeeRatePage',
  'CMFSAInvestChooseCoin',
  'MartingaleDIYBookDetail',
  'MartingaleDIYBookList',
  'MartingalePriceRangePicker',
  'MartingaleSafetyOrderPicker',
  'MartingaleSignalCommon',
  'MartingaleSignalImmediately',
  'MartingaleSignalTimeLapse',
  'MartingaleSignalTypeChoose',
  'VolumeScalePicker',
  'SRDoubleChooseCoin',
  'SRMultiChooseCoin',
  'SRMultiChooseCoinIndexPage',
  'SRMultiChooseCoinImmutablePage',
  'SRMutilChoosePickCoinsPage',
  'SRTriggerPriceSetting',
  'TradingBNEHelp',

  MainRouterName.BotFeedDetail,
  'BotFeedListPage',
  MainRouterName.GridV4BotReportDayDetailPage,
  MainRouterName.GridV4BotReportDayListPage,
  'CopyBotRank',
  MainRouterName.CopyPostDetailPage,
  MainRouterName.HomeRobotProfitRanking,
  MainRouterName.IdeaDetailPage,
  MainRouterName.KolPage,

  MainRouterName.AppAbout,
  MainRouterName.CommunityGroup,
  MainRouterName.Contact,
  MainRouterName.CustomSupport,
  MainRouterName.DarkModePage,
  MainRouterName.DefaultPageSetting,
  MainRouterName.DevPage,
  MainRouterName.FAQDetailsPage,
  MainRouterName.FAQPage,
  MainRouterName.HomeAnnouncePage,
  MainRouterName.HyperLinkPage,
  MainRouterName.KYCTutorial,
  MainRouterName.RQScanner,
  MainRouterName.SelectorPage,
  MainRouterName.SupportPage,
  MainRouterName.TaxesPage,
  MainRouterName.TradingFeePage,
  MainRouterName.WithdrawFeePage,
  MainRouterName.YoutubePlayer,
  MainRouterName.webview,
  'customSetting',
  'DeveloperPages',
  'LanguageSetting',
  'CurrencySetting',
  'BotCreateBtnSetting',
  'FeeInfoPage',
  'FutureInfoPage',
  'WeChatFansPage',
  'VersionInfo',
]);

/** Some of them also tell of what is a user's own: their bot's days, their talk with support. */
const PAGES_OF_BOTH: ReadonlySet<string> = new Set<StackRoute>([
  MainRouterName.GridV4BotReportDayDetailPage,
  MainRouterName.GridV4BotReportDayListPage,
  MainRouterName.webview,
]);

export const isForVisitors = (page: string): boolean => VISITOR_PAGES.has(page);

/** Whether a page belongs to the user who has opened it, though anybody may. */
export const isOfItsOpener = (page: string): boolean => PAGES_OF_BOTH.has(page);
