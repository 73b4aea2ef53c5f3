import { MainRouterName, type StackRoute } from './routes';

/**
 * Pages that anybody may open. Every other page, also one added later, is about its user: it asks for the sign-in
 * first, and nobody else sees it.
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
  // Visitors from the web see here how the identity verification works. The page asks for the sign-in itself.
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
  'MergeAnnounce',

  // Users can try the forms before they have an account.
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

/**
 * Pages for visitors that can also show a user's own data, such as the days of their bot or their chat with support.
 */
const PAGES_OF_BOTH: ReadonlySet<string> = new Set<StackRoute>([
  MainRouterName.GridV4BotReportDayDetailPage,
  MainRouterName.GridV4BotReportDayListPage,
  MainRouterName.webview,
]);

export const isForVisitors = (page: string): boolean => VISITOR_PAGES.has(page);

/** Whether a page belongs to the user who opened it, though visitors may open it too. */
export const isOfItsOpener = (page: string): boolean => PAGES_OF_BOTH.has(page);
