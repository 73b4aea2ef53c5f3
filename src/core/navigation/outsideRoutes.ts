import { isRecord } from '@/lib/common/isRecord';
import { number, oneOf, type Reader, recordOf, text } from '@/lib/common/readers';
import { isOwnPage } from '../host/ownPages';
import { fullRoute, MainRouterName, type Route } from './routes';

const nothing: Reader<object> = () => ({});
const ownPage: Reader<string> = (value) => (typeof value === 'string' && isOwnPage(value) ? value : undefined);

const LONGEST = 200;

/**
 * Reads a name or an id that a page looks up. Dots alone are refused: in a path they would lead to another address of
 * the service.
 */
const word: Reader<string> = (value) => {
  const name = text(value)?.trim();
  return name && name.length <= LONGEST && !/^\.+$/.test(name) ? name : undefined;
};
const coin = recordOf({ currentCoin: word });
/** Reads a bot's parameters by the names that the app uses; `ofService` reads them by the service's names. */
const ofApp = recordOf({ orderId: word, orderType: word, defaultIndex: number }, 'orderId', 'orderType');
const ofService = recordOf({ qv_order_id: word, qv_order_type: word }, 'qv_order_id', 'qv_order_type');
const bot: Reader<object> = (value) => ofApp(value) ?? ofService(value);
/** Reads the market of a link: `symbol` is its name, "BTC/USD". Older links name its coins instead. */
const market: Reader<object> = (value) => {
  const { symbol, base, quote = 'USD' } = recordOf({ symbol: word, base: word, quote: word })(value) ?? {};
  const name = symbol ?? (base && `${base}/${quote}`);
  return name ? { symbol: name } : undefined;
};
const contentType = oneOf(['kol_content_info', 'follow_signal_info']);

/**
 * Pages that web pages and links may open, each with the parameters that it accepts from them. Anybody can write a
 * link: no page on this list acts by itself, or takes an address that money could go to.
 */
const OUTSIDE_ROUTES: Partial<Record<Route, Reader<object>>> = {
  [MainRouterName.main]: nothing,
  'main.ZORVIK': nothing,
  'main.MARKET': nothing,
  'main.TRADE': recordOf({ share_id: word }),
  'main.BUY_SELL': nothing,
  'main.ACCOUNT': nothing,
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
    { qvOrderId: word, qvOrderType: word, defaultIndex: number, messageId: word, from: oneOf(['share']) },
    'qvOrderId',
    'qvOrderType',
  ),
  [MainRouterName.KolPage]: recordOf({ kolUserId: word }, 'kolUserId'),
  [MainRouterName.YoutubePlayer]: recordOf({ id: word, title: word }, 'id'),
  [MainRouterName.webview]: recordOf({ url: ownPage, title: word }, 'url'),
};

export interface OutsideRoute {
  name: Route;
  params?: object;
}

const withParams = (name: Route, params: object): OutsideRoute =>
  Object.keys(params).length > 0 ? { name, params } : { name };

/**
 * Checks a page that a link, a message or a web page names; nothing when it may not be opened from outside. Parameters
 * that the page doesn't accept are left out. Open the result with `openOutside`, or pass it through `completed` first:
 * some pages need more than texts.
 */
export function outsideRoute(name: unknown, params?: unknown): OutsideRoute | undefined {
  if (typeof name !== 'string') return undefined;
  const route = fullRoute(name) as Route;
  if (!Object.hasOwn(OUTSIDE_ROUTES, route)) return undefined;
  const taken = OUTSIDE_ROUTES[route]?.(params ?? {});
  return taken && withParams(route, taken);
}

/** Link that leads to an open page; nothing when links may not open that page. */
export function linkTo(name: string, params: object = {}): string | undefined {
  // The page of a market is opened with the whole market record, but a link only names the market.
  const market = 'symbol' in params && isRecord(params.symbol) ? params.symbol : params;
  const route = outsideRoute(name, market);
  return route && `/?${new URLSearchParams({ page: route.name, ...route.params })}`;
}
