import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ErrorGenerate } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { TradeUtils } from '../TradeUtils';
import type { WireBotBalances, WireSharedBot, WireTriggerItem } from '../wireBotAnswers';
import { BotOrderCloseModel, GridFuturesTrend, type GridStopType } from '../wireBotSettings';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount } from '../wireRecords';
import { changeBot, readBot } from './botCalls';
import { authorized, authorizedBare, orderService, succeeds } from './calls';

const { grid, aip, twap, trailingStop, stopLimit, gridV5, gridV4Futures, gridV4FuturesHedgeGrid } = ExchangeOrderType;

/** The oldest types of bots, which share one address for stopping a bot. */
const FIRST_KINDS: readonly ExchangeOrderType[] = [grid, aip, twap, trailingStop, stopLimit];

const NOTES_AT_NEWER_SERVICE: readonly ExchangeOrderType[] = [
  gridV5,
  gridV4FuturesHedgeGrid,
  ExchangeOrderType.copy_bot,
];

export interface CloseOptions {
  close_note?: string;
  close_sell_model?: BotOrderCloseModel;
  convert_into_earn_coin?: boolean;
  /** The half of a hedge grid that stops alone. */
  trend?: GridFuturesTrend;
}

function closeBody(id: string, type: ExchangeOrderType, options: CloseOptions): object {
  if (type === gridV4Futures) return options;
  if (type !== gridV5) return { ...options, qv_order_id: id };
  const usual = options.convert_into_earn_coin ? BotOrderCloseModel.TO_QUOTE : BotOrderCloseModel.NOT_SELL;
  return { ...options, qv_order_id: id, close_sell_model: options.close_sell_model ?? usual };
}

export interface TriggerChange {
  orderType: ExchangeOrderType;
  orderId: string;
  /** Price of the bot that changes: "stop-profit", "stop-loss", "price_diff_limit" and the like. */
  priceType: string;
  direction?: string | number;
  /** New price; null removes the present one. */
  triggerPrices?: WireAmount;
  highTriggerPrices?: WireAmount;
  limitPrice?: WireAmount;
  limitHighPrice?: WireAmount;
  /** The half of a hedge grid that the price is for; absent for the whole bot. */
  trend?: GridFuturesTrend;
  stopDelay?: number | string;
  stopType?: GridStopType;
}

function triggerItem(change: TriggerChange): object {
  const { orderType, triggerPrices, highTriggerPrices, stopDelay } = change;
  const isFutures = orderType === gridV4Futures;
  const isHedge = orderType === gridV4FuturesHedgeGrid;
  const wantsNumber = isFutures || isHedge || orderType === gridV5;
  const limits = {
    value: triggerPrices,
    limit_price: triggerPrices ? change.limitPrice : null,
    ...(change.trend === GridFuturesTrend.no_trend && {
      limit_high_price: highTriggerPrices ? change.limitHighPrice : null,
    }),
  };
  return {
    type: change.priceType,
    direction: change.direction === undefined ? undefined : Number(change.direction),
    stop_high_price: highTriggerPrices ?? undefined,
    ...(isFutures ? limits : { price: triggerPrices }),
    stop_delay: stopDelay !== undefined && wantsNumber ? Number(stopDelay) : stopDelay,
    stop_type: change.stopType,
    // A hedge grid names the half that the price is for; without `trend` the price is for both together.
    ...(isHedge && { trend: change.trend }),
  };
}

const GRIDS = [
  grid,
  ExchangeOrderType.gridClassic,
  ExchangeOrderType.gridPro,
  ExchangeOrderType.gridV3,
  ExchangeOrderType.gridV4,
  gridV5,
] as const;

/** Groups of bots in the wallet, each with the service's name for the group. */
const BALANCE_GROUPS = {
  ig: ExchangeOrderType.ig,
  twap,
  aip,
  trailing_stop: trailingStop,
  grid_classic: ExchangeOrderType.gridClassic,
  grid_pro: ExchangeOrderType.gridPro,
  grid_V1: grid,
  grid_loan: ExchangeOrderType.gridLoan,
  grid_short: ExchangeOrderType.gridShort,
  grid_leverage: ExchangeOrderType.gridLeverage,
  grid_leverage_short: ExchangeOrderType.gridLeverageShort,
  smart_trade: ExchangeOrderType.smartTrade,
  smart_rebalance: ExchangeOrderType.SR,
  martingale: ExchangeOrderType.martingale,
} as const;

/** Worth of the bots of each group, in US dollars; `grid` is the sum of all plain grids. */
export type BotTypeBalance = Partial<Record<keyof typeof BALANCE_GROUPS | 'grid', string>>;

function readBalances(answer: WireBotBalances): BotTypeBalance {
  const groups = Object.entries(BALANCE_GROUPS).flatMap(([name, type]) => {
    const amount = answer[type];
    return amount ? [[name, String(amount)]] : [];
  });
  const sum = SafeDecimal.sum(GRIDS.map((type) => answer[type]));
  return { ...Object.fromEntries(groups), ...(!sum.isZero() && { grid: sum.toString() }) };
}

export interface SharedBot extends WireSharedBot {
  parseOrder?: ExchangeOrder;
}

/** Operations of a bot's owner that bots of all types have. */
export const botOperations = {
  /** Stops a bot and answers its id. */
  cancelStrategyOrder(orderId: string, orderType: ExchangeOrderType, options: CloseOptions = {}): Observable<string> {
    const body = closeBody(orderId, orderType, options);
    const answer = FIRST_KINDS.includes(orderType)
      ? authorized.post(`${hosts().TRADE_HOST}/order/cancel`, body)
      : changeBot({ orderId, orderType }, 'cancel', body);
    return answer.pipe(map(() => orderId));
  },

  takeProfit: (orderId: string): Observable<boolean> =>
    succeeds(authorizedBare.post(`${hosts().TRADE_HOST}/order/take_profit`, { qv_order_id: orderId })),

  /** Changes a price at which a bot starts or stops, and answers all such prices of the bot. */
  changeOrderTriggerPrices(change: TriggerChange): Observable<WireTriggerItem[]> {
    const list = [triggerItem(change)];
    return changeBot(change, 'trigger_price', change.orderType === gridV4Futures ? { list } : list);
  },

  modifyBotOrderNote(orderId: string, note: string, orderType?: ExchangeOrderType): Observable<unknown> {
    const isNewer = orderType && NOTES_AT_NEWER_SERVICE.includes(orderType);
    const { TRADE_HOST, tradingBotApiHost } = hosts();
    const older = orderType === gridV4Futures ? `${TRADE_HOST}/orders/${orderType}` : `${TRADE_HOST}/orders`;
    const bot = isNewer ? `${tradingBotApiHost}/${orderType}` : older;
    return authorized.post(`${bot}/${encodeURIComponent(orderId)}/note/`, { note });
  },

  modifyOrderBotName: (name: string, orderType: ExchangeOrderType, orderId: string) =>
    changeBot({ orderType, orderId }, 'customize_name', { customize_name: name }),

  idleFunds: (orderId: string, orderType: ExchangeOrderType = ExchangeOrderType.martingale) =>
    readBot({ orderType, orderId }, 'idle_funds'),

  /** Id under which others find a copy of the bot's settings. */
  queryOrderShareID: (orderId: string): Observable<{ order_share_id: string }> =>
    authorized.get(orderService('shareId'), { qv_order_id: orderId }),

  /**
   * The bot behind a share link. The id comes from outside, so it is encoded: no id can change the rest of the path.
   */
  queryOrderShare: (shareId: string, unparsedTypes: readonly ExchangeOrderType[] = []): Observable<SharedBot> => {
    const url = `${hosts().TRADE_HOST}/orders/order_share/${encodeURIComponent(shareId)}`;
    return ObservableUtils.get<WireSharedBot | null>(url).pipe(
      map((shared) => {
        if (!shared?.qv_order) throw ErrorGenerate.generateError(-1, 'no data', { url });
        const { qv_order, qv_order_id } = shared;
        if (unparsedTypes.includes(qv_order.qv_order_type)) return shared;
        return { ...shared, parseOrder: TradeUtils.convertToExchangeOrder({ ...qv_order, qv_order_id }) };
      }),
    );
  },

  getBotTypeBalance: (): Observable<BotTypeBalance> =>
    authorizedBare.get<WireBotBalances>(`${hosts().TRADE_HOST}/order/order_balance`).pipe(map(readBalances)),
};
