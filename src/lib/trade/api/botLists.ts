import { EMPTY, expand, map, type Observable, reduce } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { TradeUtils } from '../TradeUtils';
import type { WireBotCount, WirePage } from '../wireBotAnswers';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord } from '../wireRecords';
import { authorized, authorizedBare } from './calls';
import type { ExchangeApiKey } from './ExchangeApiKey';

export interface BotOrderPage {
  /** Token of the next page; absent after the last one. */
  nextPageToken?: string;
  orders: ExchangeOrder[];
}

export interface BotListQuery {
  /** Types of bots; absent for all types. */
  orderTypes?: readonly ExchangeOrderType[];
  exchange?: string;
  status?: 'running' | 'finished';
  pageToken?: string;
  pair?: PairName;
  copyType?: string;
}

interface CountQuery {
  status: 'running' | 'finished';
  orderType?: ExchangeOrderType;
  pair?: PairName;
}

const toOrders = (records: readonly WireBotRecord[] | null | undefined): ExchangeOrder[] =>
  (records ?? []).flatMap((record) => TradeUtils.convertToExchangeOrder(record) ?? []);

const toPage = (page: WirePage<WireBotRecord> | undefined): BotOrderPage => ({
  nextPageToken: page?.next_page_token || undefined,
  orders: toOrders(page?.results),
});

const toQuery = ({ exchange, status, pageToken, pair, copyType }: Omit<BotListQuery, 'orderTypes'>) => ({
  exchange,
  status,
  page_token: pageToken || undefined,
  base: pair?.base,
  quote: pair?.quote,
  copy_type: copyType,
});

/** The older calls want the user's key and market. */
const toOlderQuery = ({ market, cloudKeyId }: ExchangeApiKey, { status, orderType, pair }: CountQuery) => ({
  exchange: market,
  status,
  base: pair?.base,
  quote: pair?.quote,
  qv_order_type: orderType,
  key_id: cloudKeyId || undefined,
});

const readPage = (url: string, query: BotListQuery & { groupId?: string }): Observable<BotOrderPage> =>
  authorized
    .get<WirePage<WireBotRecord>>(url, {
      qv_order_types: query.orderTypes?.join(','),
      ...toQuery(query),
      group_id: query.groupId,
    })
    .pipe(map(toPage));

const readBots = (query: BotListQuery) => readPage(`${hosts().TRADE_HOST}/orders/v2/`, query);

/** Lists of the user's bots, newest first. A record that can't be read is left out of its page. */
export const botLists = (key: ExchangeApiKey) => ({
  queryAllBotOrdersV4: readBots,

  /** All pages of the running bots, of some types or all, of one pair or all. */
  queryRunningBots(query: Pick<BotListQuery, 'orderTypes' | 'pair'>): Observable<ExchangeOrder[]> {
    const read = (pageToken?: string) => readBots({ ...query, status: 'running', pageToken });
    return read().pipe(
      expand(({ nextPageToken }) => (nextPageToken ? read(nextPageToken) : EMPTY)),
      reduce<BotOrderPage, ExchangeOrder[]>((all, { orders }) => [...all, ...orders], []),
    );
  },

  queryAllBotOrdersV5: (query: BotListQuery & { groupId?: string }) =>
    readPage(`${hosts().tradingBotApiHost}/orders/`, query),

  /** A page of bots of one type, or of all types. */
  getQueryAllMarketBotOrdersMoreV3: ({
    orderType,
    ...query
  }: Omit<BotListQuery, 'orderTypes'> & { orderType?: ExchangeOrderType }): Observable<BotOrderPage> =>
    authorizedBare
      .get<WirePage<WireBotRecord>>(`${hosts().TRADE_HOST}/orders/${orderType ? `${orderType}/` : ''}`, toQuery(query))
      .pipe(map(toPage)),

  /** A page of bots, by number: the first page is 0. */
  getQueryBotOrdersMoreV2: ({
    pageNo = 0,
    pageNum = 20,
    ...query
  }: CountQuery & { pageNo?: number; pageNum?: number }): Observable<ExchangeOrder[]> =>
    authorizedBare
      .get<WireBotRecord[]>(`${hosts().TRADE_HOST}/order/basic_infos`, {
        ...toOlderQuery(key, query),
        pgno: pageNo,
        pgnm: pageNum,
      })
      .pipe(map(toOrders)),

  /** Number of bots. A failure stays a failure: 0 would say that no bot is running. */
  getMarketBotOrdersCountByStatus: (query: CountQuery): Observable<number> =>
    authorizedBare
      .get<{ total: number }>(`${hosts().TRADE_HOST}/order/order_count`, toOlderQuery(key, query))
      .pipe(map(({ total }) => total)),

  /** Number of running bots of each type. */
  queryBotOrderCountV2: (): Observable<{ orderType: ExchangeOrderType; count: number }[]> =>
    authorized
      .get<WireBotCount[] | null>(`${hosts().tradingBotApiHost}/orders/statistical/quantity/`)
      .pipe(
        map((counts) => (counts ?? []).map(({ qv_order_type, num }) => ({ orderType: qv_order_type, count: num }))),
      ),

  querySLProOrderList: ({
    keyId,
    pair,
    ...query
  }: Omit<BotListQuery, 'orderTypes'> & { keyId?: string }): Observable<BotOrderPage> =>
    authorizedBare
      .get<WirePage<WireBotRecord>>(`${hosts().TRADE_HOST}/orders/${ExchangeOrderType.SL_Pro}/`, {
        key_id: keyId,
        ...toQuery({ ...query, pair: pair?.base && pair.quote ? pair : undefined }),
      })
      .pipe(map(toPage)),

  /** Bots of a copied portfolio. */
  queryGroupOrderList: (groupId: string, pageToken?: string, status: CountQuery['status'] = 'running') =>
    readPage(`${hosts().tradingBotApiHost}/order_group/${encodeURIComponent(groupId)}/orders/`, { pageToken, status }),
});
