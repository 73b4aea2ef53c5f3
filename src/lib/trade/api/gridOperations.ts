/*
 * Builds the requests that read and change one trading bot, and turns the service's answers into
 * the app's own models. Most calls name a bot by its `orderId` and `orderType` and go through
 * `readBot` or `changeBot` with the last part of an address. Those that need another address or
 * another way of signing in build it from `botUrl` or `hosts()` and send it themselves. Nothing is
 * kept between calls: what a method returns depends on its arguments, the hosts of that moment and
 * the answer.
 */
import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { type BalanceSequence, TradingBotResConvertUtils } from '../botAnswers';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { TradeUtils } from '../TradeUtils';
import type {
  WireBotDetail,
  WireCloseModels,
  WireMovingGridOption,
  WirePage,
  WirePositionRecord,
} from '../wireBotAnswers';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount, WireHistoryPoint, WireStakingPoint, WireTime } from '../wireRecords';
import { type BotName, botUrl, changeBot, readBot } from './botCalls';
import { ask, authorized, authorizedBare, succeeds } from './calls';
import { type GridCheckParams, gridCheckBody } from './gridChecks';

const { grid, ig, gridV5, gridV4Futures, gridV4FuturesHedgeGrid, futures_smart_trade, copy_bot } = ExchangeOrderType;

/**
 * The two counts add up to the number of orders placed, since `toGridDetail` derives the open
 * count as placed minus closed.
 */
export interface GridDetail {
  gridOrder?: ExchangeOrder;
  openOrdersCount: number;
  closeOrdersCount: number;
}

/**
 * Types of bots whose order counts stand inside the bot's own data. Those of `WITHOUT_COUNTS` have no orders to count.
 */
const COUNTS_INSIDE: readonly ExchangeOrderType[] = [grid, ig, gridV4FuturesHedgeGrid];
const WITHOUT_COUNTS: readonly ExchangeOrderType[] = [futures_smart_trade, copy_bot];

/**
 * Finds the counts in one of three places, chosen by the bot's type, and brings them to one form.
 * Counts that the answer leaves out become 0, so callers can subtract without checking.
 */
function countsOf(detail: WireBotDetail): [placed: number, closed: number] {
  if (WITHOUT_COUNTS.includes(detail.qv_order_type)) return [0, 0];
  if (COUNTS_INSIDE.includes(detail.qv_order_type)) {
    // The fallback to an empty object lets a bot without inner data count as one with no orders,
    // where destructuring null would throw.
    const { exchange_order_count = 0, closed_exchange_order_count = 0 } = detail.qv_order_data ?? {};
    return [exchange_order_count, closed_exchange_order_count];
  }
  // Here the service tells placed and open orders, not closed ones, so the closed count is
  // derived. With 12 placed and 11 open the result is [12, 1], from which `toGridDetail` gets 12 -
  // 1 = 11 open orders back.
  const { placed_exchange_order_count: placed = 0, exchange_open_orders_count: open = 0 } = detail;
  return [placed, placed - open];
}

/** Converts a bot's detail into the app's own model. */
export function toGridDetail(detail: WireBotDetail): GridDetail {
  const [placed, closed] = countsOf(detail);
  return {
    gridOrder: TradeUtils.convertToExchangeOrder(detail),
    openOrdersCount: placed - closed,
    closeOrdersCount: closed,
  };
}

/**
 * Serves both as the input of `modifyGridMovingOption` and as its result. The names differ from
 * those on the wire, so a new field has to be added to both mappings there.
 */
export interface MovingGridOption {
  movingIndicatorType?: string | null;
  movingIndicatorInterval?: string | null;
  movingIndicatorParam?: WireAmount;
  movingTrailingUpParam?: WireAmount;
}

/** Profit and balance of a staking bot at one time. */
export interface StakingPoint {
  /** Milliseconds since the epoch. */
  time_block: WireTime;
  profit: WireAmount;
  balance: WireAmount;
  transactions: 0;
  investment?: WireAmount;
  quote_price?: WireAmount;
  extra_margin?: WireAmount;
}

/** Details, history and operations of grids, and of bots that work like them. */
export const gridOperations = {
  // A caller that names no type asks for a bot of type `grid`. The counts, however, follow the
  // type that the answer states, not the one asked for.
  getQueryGridBasicInfoObservable: (orderId: string, orderType: ExchangeOrderType = grid): Observable<GridDetail> =>
    readBot<WireBotDetail>({ orderId, orderType }, '').pipe(map(toGridDetail)),

  /** Points of a bot's profit chart. */
  queryGridProBalanceSequence: (orderType: ExchangeOrderType, orderId: string): Observable<BalanceSequence> =>
    readBot<WireHistoryPoint[] | { results?: WireHistoryPoint[] | null }>({ orderId, orderType }, 'history_chart').pipe(
      map(TradingBotResConvertUtils.queryGridProBalanceSequenceHandle),
    ),

  /** Points of the profit chart of a recurring buy, whose coins earn staking rewards. */
  queryGridProBalanceSequenceV2: (orderType: ExchangeOrderType, orderId: string): Observable<StakingPoint[]> =>
    authorizedBare
      .get<WireStakingPoint[] | { results?: WireStakingPoint[] } | undefined>(
        botUrl({ orderId, orderType }, 'history_chart', false),
      )
      .pipe(
        map((answer) =>
          (Array.isArray(answer) ? answer : (answer?.results ?? [])).map(
            ({ timestamp, staking_profit, total_balance, investment, quote_price, extra_margin }) => ({
              time_block: timestamp,
              profit: staking_profit,
              balance: total_balance,
              transactions: 0,
              investment,
              quote_price,
              extra_margin,
            }),
          ),
        ),
      ),

  /** Changes of a bot's position, newest first. */
  queryGridPositionRecordList: (orderId: string, orderType: ExchangeOrderType): Observable<WirePositionRecord[]> =>
    readBot<WirePositionRecord[] | null>({ orderId, orderType }, 'adjust_record_list').pipe(
      map((records) => (records ?? []).toReversed()),
    ),

  /** Changes of a bot's position in pages, which only the newer service has. */
  queryGridPositionRecordListV2: ({ next_page_token, ...bot }: BotName & { next_page_token?: string }) =>
    authorized.get<WirePage<WirePositionRecord>>(botUrl(bot, 'adjust_record_list', true), {
      page_token: next_page_token || undefined,
    }),

  // The bot's name is taken out first, because it belongs in the address. Whatever other fields
  // the caller gives go along as the query.
  queryGridReinvestList: ({ orderId, orderType, ...query }: BotName & Record<string, unknown>) =>
    readBot<WirePage<Record<string, unknown>>>({ orderId, orderType }, 'reinvest_list', query),

  // Splits its argument as `queryGridReinvestList` does, but sends the remaining fields as the
  // body of a change.
  switchProfitAutoReinvest: ({ orderId, orderType, ...body }: BotName & Record<string, unknown>) =>
    changeBot({ orderId, orderType }, 'profit_auto_reinvest', body),

  // Only a bot of type `gridV4Futures` is sent the `params`. For other types they are dropped and
  // an empty body is sent, even if the caller gives some.
  setGridPause: (orderId: string, orderType: ExchangeOrderType, params?: object) =>
    changeBot({ orderId, orderType }, 'pause', orderType === gridV4Futures ? params : {}),

  setGridResume: (orderId: string, orderType: ExchangeOrderType) => changeBot({ orderId, orderType }, 'resume'),

  /** Changes the settings of a grid of any generation. */
  gridV4AdjustParams({ params, ...bot }: BotName & { params: { row?: number | string; [name: string]: unknown } }) {
    // For `gridV5` a row such as "12" is sent as the number 12, while other types get it as the
    // caller gave it. The check for undefined matters: `Number(undefined)` is NaN, so a change
    // that leaves the rows alone would otherwise gain a bad field.
    const wantsNumber = bot.orderType === gridV5 && params.row !== undefined;
    return changeBot(bot, 'adjust_params', wantsNumber ? { ...params, row: Number(params.row) } : params);
  },

  /** Changes how a grid follows the price. A trailing-up parameter of 0 removes the option. */
  modifyGridMovingOption(
    option: MovingGridOption,
    orderId: string,
    orderType: ExchangeOrderType,
  ): Observable<MovingGridOption> {
    // Compared as a decimal rather than by truthiness, because the amount may be a text, and "0"
    // is truthy in JavaScript.
    const isCleared = new SafeDecimal(option.movingTrailingUpParam).isZero();
    const body: WireMovingGridOption = {
      moving_indicator_type: option.movingIndicatorType,
      moving_indicator_interval: option.movingIndicatorInterval,
      moving_indicator_param: option.movingIndicatorParam,
      moving_trailing_up_param: option.movingTrailingUpParam,
    };
    // When the option is removed, the body is empty: the indicator fields are left out too, even
    // if the caller filled them in. The result is built from the answer, so callers get the values
    // that the service reports and not an echo of their own.
    return changeBot<WireMovingGridOption>({ orderId, orderType }, 'moving_grid_option', isCleared ? {} : body).pipe(
      map((answer) => ({
        movingIndicatorType: answer.moving_indicator_type,
        movingIndicatorInterval: answer.moving_indicator_interval,
        movingIndicatorParam: answer.moving_indicator_param,
        movingTrailingUpParam: answer.moving_trailing_up_param,
      })),
    );
  },

  setGridCloseSellModel({ orderId, orderType, ...models }: BotName & WireCloseModels): Observable<unknown> {
    // Thrown while the method is being called, before there is an observable, so an error handler
    // in the caller's pipe doesn't see it. Empty texts, null, undefined, 0 and false don't count
    // as a model.
    if (!Object.values(models).some(Boolean)) throw new Error('At least one close_sell_model must be provided.');
    return authorized.post(botUrl({ orderId, orderType }, 'close_sell_model', true), models);
  },

  /** Starts a stopped bot again. */
  recoverGridOrder: (orderId: string): Observable<boolean> =>
    succeeds(authorizedBare.post(`${hosts().TRADE_HOST}/order/recover`, { qv_order_id: orderId })),

  queryGridMaxPerVolume(params: object, orderType: ExchangeOrderType): Observable<string> {
    const { TRADE_HOST, tradingBotApiHost } = hosts();
    // The newer type has its own host and no `orders` part in the path. The rest of the address is
    // the same for both.
    const bots = orderType === gridV5 ? tradingBotApiHost : `${TRADE_HOST}/orders`;
    return authorized
      .get<{ per_volume: string }>(`${bots}/${orderType}/max_per_volume/`, params)
      .pipe(map(({ per_volume }) => per_volume));
  },

  /** The least amount that can be added to a running grid. A stop or trigger price of "0" isn't set. */
  queryGridMinAddPosition: (params: GridCheckParams, orderType: ExchangeOrderType) =>
    ask<{ min_investment?: string }>(
      `${hosts().TRADE_HOST}/order/${orderType}/min_overweight`,
      gridCheckBody(params, (value = null) => (new SafeDecimal(value).isZero() ? null : value)),
    ),
};
