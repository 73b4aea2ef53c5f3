import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { convertSide, type OrderPairPage, TradingBotResConvertUtils } from '../botAnswers';
import type { SpotOrder } from '../orderModel/spotOrders';
import { convertState } from '../orderStates';
import { parseDisplay } from '../symbolNames';
import type { WireOrderPages, WirePage } from '../wireBotAnswers';
import type { GridFuturesTrend } from '../wireBotSettings';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotExchangeOrder, WireOrderPairPage } from '../wireRecords';
import { type BotName, readBot } from './botCalls';
import { authorizedBare } from './calls';

const { gridV4, gridV5, gridV4Futures, gridV4FuturesHedgeGrid } = ExchangeOrderType;

/**
 * Newer grids. Their orders can be filtered by side, long or short, and name the time of their last trade in
 * `last_trade_timestamp`.
 */
const NEWER_GRIDS: readonly ExchangeOrderType[] = [gridV4, gridV5, gridV4Futures, gridV4FuturesHedgeGrid];

function toOrder(record: WireBotExchangeOrder): SpotOrder {
  const { baseDisplay, isLeverage } = parseDisplay(record.base, record.quote);
  const order = convertSide(record, record, { baseDisplay, isLeverage }, record.lastTradeTimestamp === undefined);
  return { ...order, state: convertState(record.status, order.exchangeCustomOrder.filled_amount > 0) };
}

const toOrders = (records: readonly WireBotExchangeOrder[] | null | undefined): SpotOrder[] =>
  (records ?? []).map(toOrder);

export interface PairedOrderQuery extends BotName {
  pageToken?: string;
  limit?: number;
  only_paired?: boolean;
  trend?: GridFuturesTrend;
}

/** Exchange orders that one bot has placed. */
export const botOrders = {
  getQueryGridOpenOrdersObservable: (orderId: string, orderType: ExchangeOrderType): Observable<SpotOrder[]> =>
    readBot<WireBotExchangeOrder[] | null>({ orderId, orderType }, 'open_exchange_orders').pipe(map(toOrders)),

  /** A grid's buys, each with the sell that completed it. */
  queryGridPairedCloseOrderListV2({
    pageToken,
    limit,
    only_paired,
    trend,
    ...bot
  }: PairedOrderQuery): Observable<OrderPairPage> {
    const side = NEWER_GRIDS.includes(bot.orderType) ? trend : undefined;
    const query = { page_token: pageToken || undefined, limit, only_paired, trend: side };
    return readBot<WireOrderPairPage>(bot, 'paired_exchange_orders', query).pipe(
      map((answer) =>
        TradingBotResConvertUtils.queryGridPairedCloseOrderListV2Handle(answer, NEWER_GRIDS, bot.orderType),
      ),
    );
  },

  /** Orders that a bot has placed under a tag: by default those that closed its position. */
  queryBotExchangeCloseOrderList: (
    orderId: string,
    orderType: ExchangeOrderType,
    tag = 'close_position',
  ): Observable<SpotOrder[]> =>
    readBot<WirePage<WireBotExchangeOrder> | undefined>({ orderId, orderType }, 'closed_exchange_orders', { tag }).pipe(
      map((answer) => toOrders(answer?.results)),
    ),

  /** Orders of a recurring buy or a TWAP bot, by page number: the first page is 0. */
  queryAIPOrTWAPCustomOrdersOnce: (orderId: string, pageNo = 0, pageNum = 10): Observable<SpotOrder[]> =>
    authorizedBare
      .get<WireBotExchangeOrder[] | null>(
        `${hosts().TRADE_HOST}/order/${encodeURIComponent(orderId)}/exchange_orders`,
        { pgno: pageNo, pgnm: pageNum },
      )
      .pipe(map(toOrders)),

  /** Orders of a recurring buy or a TWAP bot, in pages by token. */
  queryDCACustomOrders: (orderId: string, pageToken?: string) =>
    authorizedBare
      .get<WireOrderPages>(`${hosts().TRADE_HOST}/orders/${encodeURIComponent(orderId)}/exchange_orders/`, {
        page_token: pageToken || undefined,
      })
      .pipe(map(({ results, ...tokens }) => ({ ...tokens, results: toOrders(results) }))),
};
