/*
 * Builds the requests for simple futures and turns paged answers into `TokenPage`s. Paths and
 * login type come from `call`, and `ofOrder` adds the part for a single order. Requests that
 * change something pass through `tellLostOutcome`, while plain reads do not. Nothing is sent
 * before the returned observable is subscribed to, and no state is kept here: following the open
 * orders is up to the callers.
 */
import { map, type Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import type { TokenPage } from '@/lib/common/useTokenPages';
import { tokenPage } from '@/lib/trade/api/tokenPage';
import type { WireBotTransfer, WirePage, WireTransferAnswer, WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import type {
  FuturesTradeStops,
  NewSimpleFuture,
  WireFuturesPositionLimit,
  WireFuturesStat,
  WireFuturesTradeData,
} from '@/lib/trade/wireFuturesTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import type { WireFundingPayment } from '../wireFuturesRecords';

export type WireSimpleFuture = WireBotRecord<WireFuturesTradeData>;

/**
 * The constant and the type share one name, so importing it gives both the values and the union
 * "running" | "finished".
 */
export const SimpleFuturesStatus = { running: 'running', finished: 'finished' } as const;
export type SimpleFuturesStatus = (typeof SimpleFuturesStatus)[keyof typeof SimpleFuturesStatus];

interface Pair {
  base?: string;
  quote?: string;
}

/**
 * Unlike in `Pair`, both coins are needed here, since a limit is asked for one contract at one
 * leverage.
 */
export interface PositionLimitQuery extends Required<Pair> {
  leverage: number;
  exchange?: string;
}

/**
 * The host is looked up at each call, not once on loading, so it need not be known when this
 * module is imported.
 */
const call = (path: string, data?: object) => ({
  url: `${hosts().tradingBotApiHost}/${ExchangeOrderType.futures_lite}/${path}`,
  data,
  authType: AuthType.AccessAndSpot,
});

/**
 * The id is encoded so that a slash in it can't change the path. Id 7 gives "7/", and with the
 * operation "transfer" it gives "7/transfer/"; each part ends with a slash.
 */
const ofOrder = (id: string, operation = ''): string => `${encodeURIComponent(id)}/${operation && `${operation}/`}`;

const readPage = <T>(path: string, query: object): Observable<TokenPage<T>> =>
  Network.get<WirePage<T> | undefined>(call(path, query)).pipe(
    map((page) => tokenPage(page, ({ results }) => results)),
  );

/**
 * Callers subscribe once for each change: every further subscription could send the request again.
 */
const change = <T = unknown>(path: string, data: object): Observable<T> =>
  Network.post<T>(call(path, data)).pipe(tellLostOutcome());

/**
 * One of the two rates is enough, and then the whole object is written, not just its `data`.
 * `requestOfSimple` checks the stops only where this text isn't empty.
 */
export const stopsText = (stops: FuturesTradeStops | undefined): string => {
  const { profit_rate, loss_rate } = stops?.data ?? {};
  return profit_rate || loss_rate ? JSON.stringify(stops) : '';
};

/** Calls about simple futures: bots that hold one leveraged position. A change is sent once. */
export const SimpleFuturesAPI = {
  // Built without `change`, because this request also asks for a signature.
  createOrder: (request: NewSimpleFuture) =>
    Network.post<WireSimpleFuture>({ ...call('', request), signature: true }).pipe(tellLostOutcome()),

  closeOrder: (id: string, mode = 'market') => change(ofOrder(id, 'close_position'), { mode }),

  /**
   * Closes all open positions, of one pair or of all. The service takes this as a GET, which must not be repeated: sent
   * again, it would close newer positions.
   */
  closeAllOrder: (pair: Pair = {}) =>
    Network.get({ ...call('close_all/', pair), repeatable: false }).pipe(tellLostOutcome()),

  // The first page is read without `page_token`; each further one needs the token of the page
  // before it and the same `status`.
  getOrderList: (query: Pair & { status: SimpleFuturesStatus; page_token?: string }) =>
    readPage<WireSimpleFuture>('positions/', query),

  getOrder: (id: string) => Network.get<WireSimpleFuture>(call(ofOrder(id))),

  getFundingFee: (id: string, page_token?: string) =>
    readPage<WireFundingPayment>(ofOrder(id, 'funding_fee'), { page_token }),

  transferProfit: (id: string, transfer: WireBotTransfer) =>
    change<WireTransferAnswer | undefined>(ofOrder(id, 'transfer'), transfer),

  // Shares its path with `transferProfit`: a POST moves margin, a GET lists the moves.
  // `transferMargin` uses both to find out how a transfer ended.
  getMarginRecords: (id: string, page_token?: string) =>
    readPage<WireTransferRecord>(ofOrder(id, 'transfer'), { page_token }),

  // A missing or null list becomes an empty one, so callers can loop over it without a check.
  getStats: () =>
    Network.get<{ results?: WireFuturesStat[] | null }>(call('stats/')).pipe(map(({ results }) => results ?? [])),

  /** Sets the stops of a position; without `stops` the old ones are removed. */
  editTPSL: (id: string, stops?: FuturesTradeStops) => change(ofOrder(id, 'edit_tpsl'), { tp_sl: stopsText(stops) }),

  getPositionLimit: (query: PositionLimitQuery) =>
    Network.get<WireFuturesPositionLimit>(call('position_limit/', query)),
};
