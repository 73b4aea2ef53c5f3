import { exhaustMap, forkJoin, map, type Observable, retry, timer } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import type { TokenPage } from '@/lib/common/useTokenPages';
import type { SpotOrder } from '../orderModel/spotOrders';
import { toSymbol } from '../symbolNames';
import { TradeUtils } from '../TradeUtils';
import { ManualOrderStatus } from '../vocabulary';
import { ExchangeID } from '../wireExchangeIds';
import { BALANCE_SERVICE_PATHS } from '../wirePaths';
import type { WireSpotOrder } from '../wireRecords';
import { authorized, authorizedBare, signed } from './calls';
import { queryTickerWithSymbolList } from './marketCalls';

const spotApi = (path: string): string => hosts().zorvikSpotApiHost + path;

export interface SpotOrderQuery {
  base?: string;
  quote?: string;
  /** Id of the order with which the list begins. */
  orderId?: string;
  limit?: number;
  /** Whether the list has orders of bots too. */
  includeStrategy?: boolean;
  /** Id of a bot: the list has only its orders. */
  strategyId?: string;
}

export interface ManualOrderQuery {
  symbol?: { base: string; quote: string };
  limit?: number;
  fromId?: string;
  includeStrategy?: boolean;
  direct?: 'next' | 'prev';
  state?: ManualOrderStatus;
}

const STATE_WORDS: Record<ManualOrderStatus, string> = {
  [ManualOrderStatus.running]: 'SUBMITTED,CONFIRMED,PARTIAL_FILLED',
  [ManualOrderStatus.finished]: 'FILLED,CANCELED',
  [ManualOrderStatus.filled]: 'FILLED',
  [ManualOrderStatus.canceled]: 'CANCELED',
};

const isSpotOrder = (order: ReturnType<typeof TradeUtils.convertToExchangeOrder>): order is SpotOrder =>
  order !== undefined && 'exchangeCustomOrder' in order;

const readRecords = (path: string, query: object): Observable<WireSpotOrder[]> =>
  signed<WireSpotOrder[] | undefined>('GET', spotApi(path), { query }).pipe(map((records = []) => records));

/** Limit and market orders of a list; it can have other types, too. */
const ordersOf = (records: readonly WireSpotOrder[]): SpotOrder[] =>
  records.map((record) => TradeUtils.convertToExchangeOrder(record)).filter(isSpotOrder);

function readPage(query: SpotOrderQuery, isOpen: boolean): Observable<SpotOrder[]> {
  const { base, quote, orderId, limit, includeStrategy, strategyId } = query;
  return readRecords(isOpen ? '/open_orders/' : '/closed_orders/', {
    symbol: toSymbol(base, quote) || undefined,
    limit,
    from_id: orderId || undefined,
    direct: orderId ? 'prev' : undefined,
    include_strategy: includeStrategy,
    strategy_id: isOpen ? strategyId : undefined,
  }).pipe(map(ordersOf));
}

/** Adds the price change since an order traded. Without a trade or a known price, the order stays as it is. */
function withPriceChange(order: SpotOrder, latest: number | undefined): SpotOrder {
  const { avgDealPrice } = order.exchangeCustomOrder;
  if (!latest || !avgDealPrice) return order;
  const priceChange = (latest - avgDealPrice) / avgDealPrice;
  return { ...order, exchangeCustomOrder: { ...order.exchangeCustomOrder, priceChange } };
}

const POLL_EVERY = 8000;
const WAIT_AFTER_FAILURE = 5000;

/** The user's limit and market orders, newest first. */
export const spotOrders = {
  /** Open or closed orders. With `polls` they are read again and again, also after failures. */
  queryCustomOrderPage(query: SpotOrderQuery, isOpen: boolean, polls = false): Observable<SpotOrder[]> {
    if (!polls) return readPage(query, isOpen);
    return timer(0, POLL_EVERY).pipe(
      exhaustMap(() => readPage(query, isOpen)),
      retry({ delay: WAIT_AFTER_FAILURE }),
    );
  },

  /** Open orders, or closed ones with the price change since. */
  queryCustomOrders(query: SpotOrderQuery & { base: string; quote: string }, isOpen: boolean): Observable<SpotOrder[]> {
    const orders = readPage(query, isOpen);
    if (isOpen) return orders;
    const { base, quote } = query;
    const ticker = queryTickerWithSymbolList([{ base, quote, market: ExchangeID.VURUDUZ2 }]);
    return forkJoin([orders, ticker]).pipe(
      map(([closed, [now]]) => closed.map((order) => withPriceChange(order, now?.latest))),
    );
  },

  /** A page of orders, which can be empty before the last one. The next page begins with the last order of this one. */
  queryManualOrders: ({
    symbol,
    state,
    fromId,
    includeStrategy,
    limit,
    direct = fromId ? 'prev' : undefined,
  }: ManualOrderQuery): Observable<TokenPage<SpotOrder>> =>
    readRecords('/all_orders/', {
      symbol: symbol && toSymbol(symbol.base, symbol.quote),
      limit,
      from_id: fromId,
      include_strategy: includeStrategy,
      direct,
      state: state && STATE_WORDS[state],
    }).pipe(
      map((records) => {
        const last = records.at(-1)?.id;
        const isLastPage = !limit || records.length < limit || last === fromId;
        return { items: ordersOf(records), nextPageToken: isLastPage ? undefined : last };
      }),
    ),

  getSpotOrder: (symbol: string, id: string): Observable<SpotOrder | undefined> =>
    signed('GET', spotApi(`/order/${encodeURIComponent(id)}/`), { query: { symbol } }).pipe(
      map((record) => TradeUtils.convertToExchangeOrder(record)),
      map((order) => (isSpotOrder(order) ? order : undefined)),
    ),

  /** Cancels an order and answers its id. */
  cancelCustomOrder: ({ id, symbol }: Pick<SpotOrder, 'id' | 'symbol'>): Observable<string> =>
    signed('DELETE', spotApi(`/order/${encodeURIComponent(id)}/`), { query: { symbol } }).pipe(map(() => id)),

  cancelAllOrder: (pair: { base?: string; quote?: string }) =>
    authorizedBare.post<string[]>(`${hosts().TRADE_HOST}/order/cancel_all`, pair),

  /** Converts one dollar coin into another, one for one. */
  convertStableCoin: (from: string, to: string, amount: string): Observable<unknown> =>
    authorized.post(hosts().balanceApiHost + BALANCE_SERVICE_PATHS.convert, { from_coin: from, to_coin: to, amount }),
};
