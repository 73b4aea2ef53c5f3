import { isRecord } from '@/lib/common/isRecord';
import { number, oneOf, type Reader, recordOf, text } from '@/lib/common/readers';
import { isOwnPage } from '../host/ownPages';
import { MainRouterName, MainTabRouterName, type Route, type StackRoute } from './routes';

const nothing: Reader<object> = () => ({});
const ownPage: Reader<string> = (value) => (typeof value === 'string' && isOwnPage(value) ? value : undefined);

const LONGEST = 200;

/** What pages look for by a name or an id. One of dots alone would lead to another address of the service. */
const word: Reader<string> = (value) => {
  const name = text(value)?.trim();
  return name && name.length <= LONGEST && !/^\.+$/.test(name) ? name : undefined;
};
const coin = recordOf({ currentCoin: word });
/** In the app's words, or in those of the service. */
const ofApp = recordOf({ orderId: word, orderType: word, defaultIndex: number }, 'orderId', 'orderType');
const ofService = recordOf({ qv_order_id: word, qv_order_type: word }, 'qv_order_id', 'qv_order_type');
const bot: Reader<object> = (value) => ofApp(value) ?? ofService(value);
/** `symbol` is the market's name, "BTC/USD"; older links name its coins. */
const market: Reader<object> = (value) => {
  const { symbol, base, quote = 'USD' } = recordOf({ symbol: word, base: word, quote: word })(value) ?? {};
  const name = symbol ?? (base && `${base}/${quote}`);
  return name ? { symbol: name } : undefined;
};
const contentType = oneOf(['kol_content_info', 'follow_signal_info']);

/**
 * What web pages and links may open, each with the parameters that it takes from there. Whoever wrote them is not the app:
 * nothing on this list acts by itself, or is filled in with an address that money could go to.
 */
const OUTSIDE_ROUTES: Partial<Record<StackRoute, Reader<object>>> = {
  [MainRouterName.main]: nothing,
  [MainRouterName.SignIn]: nothing,
  [MainRouterName.SignUp]: nothing,
  [MainRouterName.KycResultPage]: nothing,
  [MainRouterName.KYCTutorial]: nothing,
  Security: nothing,
  [MainRouterName.MultiFactorAuth]: nothing,
  [MainRouterName.GoogleAuth]: nothing,
  [MainRouterName.MyProfile]: nothing,
  [MainRouterName.CreateBot]: nothing,
  [MainRouterName.HistoryOrder]: recordOf({ position: number }),
  [MainRouterName.HomeSearchPage]: nothing,
  [MainRouterName.TrialFund]: nothing,
  [MainRouterName.ReferralProgram]: nothing,
  [MainRouterName.DCFMTrialFundPage]: recordOf({ from: word }),
  [MainRouterName.SupportPage]: nothing,
  [MainRouterName.FAQPage]: nothing,
  [MainRouterName.Deposit]: coin,
  [MainRouterName.withdraw]: coin,
  [MainRouterName.CoinMarket]: market,
  [MainRouterName.dwHistory]: recordOf({ screen: word, subScreenActivity: word }),
  BotDetail: bot,
  [MainRouterName.HomeAnnouncePage]: nothing,
  [MainRouterName.IdeaDetailPage]: recordOf({ content_id: word, type: contentType }, 'content_id'),
  [MainRouterName.CopyPostDetailPage]: recordOf({ feed_id: word }, 'feed_id'),
  [MainRouterName.BotFeedDetail]: recordOf(
    { qvOrderId: word, qvOrderType: word, from: oneOf(['share']) },
    'qvOrderId',
    'qvOrderType',
  ),
  [MainRouterName.KolPage]: recordOf({ kolUserId: word }, 'kolUserId'),
  [MainRouterName.YoutubePlayer]: recordOf({ id: word, title: word }, 'id'),
  [MainRouterName.webview]: recordOf({ url: ownPage, title: word }, 'url'),
};

/** The tabs of the bar, by their own names or in their place: "MARKET", "main.MARKET". */
const TABS: readonly MainTabRouterName[] = [
  MainTabRouterName.ZORVIK,
  MainTabRouterName.MARKET,
  MainTabRouterName.TRADE,
  MainTabRouterName.BUY_SELL,
  MainTabRouterName.ACCOUNT,
];

/** What they take from there. */
const TAB_PARAMS: Partial<Record<MainTabRouterName, Reader<object>>> = {
  [MainTabRouterName.TRADE]: recordOf({ share_id: word }),
};

export interface OutsideRoute {
  name: Route;
  params?: object;
}

const withParams = (name: Route, params: object): OutsideRoute =>
  Object.keys(params).length > 0 ? { name, params } : { name };

/**
 * Where something from outside the app leads, or nothing when it may not. Other parameters are left out. It goes through
 * `openOutside`, or `completed` before a page takes it: not all of them can be opened with texts.
 */
export function outsideRoute(name: unknown, params?: unknown): OutsideRoute | undefined {
  if (typeof name !== 'string') return undefined;
  const tab = TABS.find((each) => each === name.replace(/^main\./, ''));
  if (tab) return withParams(`${MainRouterName.main}.${tab}`, TAB_PARAMS[tab]?.(params ?? {}) ?? {});
  if (!Object.hasOwn(OUTSIDE_ROUTES, name)) return undefined;
  const route = name as StackRoute;
  const taken = OUTSIDE_ROUTES[route]?.(params ?? {});
  return taken && withParams(route, taken);
}

/** The link that leads to a page as it is open, if one may. */
export function linkTo(name: string, params: object = {}): string | undefined {
  // The page of a market knows more of it than links name.
  const market = 'symbol' in params && isRecord(params.symbol) ? params.symbol : params;
  const route = outsideRoute(name, market);
  return route && `/?${new URLSearchParams({ page: route.name, ...route.params })}`;
}
