import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { listOf, numberOf, optionalNumber, textOf, whenSet } from './orderModel/readWire';
import type { SpotOrder } from './orderModel/spotOrders';
import { convertState, handleState } from './orderStates';
import { parseDisplay } from './symbolNames';
import { ExchangeID } from './wireExchangeIds';
import { ExchangeOrderStatus } from './wireOrderStates';
import type { ExchangeOrderType } from './wireOrderTypes';
import type {
  WireAmount,
  WireBotExchangeOrder,
  WireHistoryPoint,
  WireOrderPair,
  WireOrderPairPage,
} from './wireRecords';

/** A grid's buy and the sale that completes it. */
export interface OrderPair {
  tag?: string | number;
  sellOrder?: SpotOrder;
  buyOrder?: SpotOrder;
}

export interface OrderPairPage {
  /** Token of the next page; absent after the last one. */
  nextPageToken?: string | null;
  pairedOrderList: OrderPair[];
}

/** Converts an exchange order that a bot placed. `origin` is the record that contained the order. */
export function convertSide(
  side: WireBotExchangeOrder,
  origin: unknown,
  names: Pick<SpotOrder, 'baseDisplay' | 'isLeverage'>,
  hasNewTimeField: boolean,
): SpotOrder {
  const filled = numberOf(side.filled);
  const cost = SafeDecimal.known(side.cost) ?? SafeDecimal.mul(side.average, side.filled);
  const lastTrade = hasNewTimeField ? side.last_trade_timestamp : side.lastTradeTimestamp;
  return {
    id: side.exchange_order_id,
    orderType: side.type as SpotOrder['orderType'],
    base: side.base ?? '',
    quote: side.quote ?? '',
    symbol: side.symbol ?? '',
    ...names,
    timestamp: numberOf(side.timestamp),
    lastTradeTime: lastTrade ? numberOf(lastTrade) : undefined,
    tag: side.tag ?? undefined,
    state: ExchangeOrderStatus.submitted,
    isRunning: handleState(convertState(side.status, filled > 0)),
    originOrderData: origin,
    exchangeCustomOrder: {
      side: whenSet(side.side),
      type: whenSet(side.type),
      price: numberOf(side.price),
      amount: numberOf(side.amount),
      average: optionalNumber(side.average),
      filled_amount: filled,
      filled_value: cost.toNumber(),
      avgDealPrice: filled > 0 ? cost.div(side.filled).toNumber() : 0,
      fee: numberOf(side.fee),
      feeCoin: (side.fee_coin ?? '').toUpperCase(),
      feeInQuote: numberOf(side.fee_in_quote),
      feeRefund: optionalNumber(side.fee_income_cost),
      feeRefundCoin: (side.fee_income_coin ?? '').toUpperCase(),
      source: '',
    },
  };
}

/** Converts a pair of orders. Both sides have the same coin names. A pair without any side is left out. */
function convertPair(pair: WireOrderPair, hasNewTimeField: boolean): OrderPair[] {
  const { buy, sell } = pair;
  const named = buy ?? sell;
  if (!named) return [];
  const { baseDisplay, isLeverage } = parseDisplay(named.base, named.quote, ExchangeID.VURUDUZ2);
  const convert = (side: WireBotExchangeOrder) => convertSide(side, pair, { baseDisplay, isLeverage }, hasNewTimeField);
  const buyOrder = buy ? convert(buy) : undefined;
  if (buyOrder) buyOrder.exchangeCustomOrder.tag = buyOrder.tag;
  return [{ tag: named.tag ?? undefined, sellOrder: sell ? convert(sell) : undefined, buyOrder }];
}

/** A point of a bot's profit chart. Amounts are decimal texts, null where the server has none. */
export interface BalancePoint {
  /** Seconds since the epoch. */
  time_block: number;
  profit: string;
  gridProfit: string;
  balance: string;
  transactions: string;
  investment: WireAmount;
  quote_price: string;
  price: string;
  extra_margin: string;
  balance_in_usdt: string | null;
  total_profit_in_usdt: string | null;
  base_amount: string | null;
  quote_amount: string | null;
  delta_grid_profit_usdt: string | null;
}

export interface BalanceSequence {
  /** Length of the chart in days, which decides how its times are written. */
  period_type: 1 | 7 | 30;
  previous_history_trx: number;
  sequence: BalancePoint[];
}

const decimalText = (value: WireAmount | undefined): string => new SafeDecimal(value).toString();
const decimalTextOrNull = (value: WireAmount | undefined): string | null => (value ? decimalText(value) : null);

const convertPoint = (point: WireHistoryPoint): BalancePoint => ({
  time_block: NumberCommonUtils.formatterDecimal(
    new SafeDecimal(point.timestamp).div(1000),
    0,
    SafeDecimal.ROUND_DOWN,
  ).toNumber(),
  // Total profit, the figure that cards show as well: a line of trading profit alone would jump at its last point.
  profit: decimalText(point.total_profit ?? point.profit),
  gridProfit: decimalText(point.profit),
  balance: decimalText(point.balance),
  transactions: textOf(point.transaction, '0'),
  investment: point.investment || point.quote_investment || '0',
  quote_price: decimalText(point.quote_price),
  price: decimalText(point.price),
  extra_margin: decimalText(point.extra_margin),
  balance_in_usdt: decimalTextOrNull(point.balance_in_usdt),
  total_profit_in_usdt: decimalTextOrNull(point.total_profit_in_usdt),
  base_amount: decimalTextOrNull(point.base_amount),
  quote_amount: decimalTextOrNull(point.quote_amount),
  delta_grid_profit_usdt: decimalTextOrNull(point.delta_grid_profit_usdt),
});

function periodOf(sequence: BalancePoint[]): BalanceSequence['period_type'] {
  const span = (sequence.at(-1)?.time_block ?? 0) - (sequence[0]?.time_block ?? 0);
  if (span <= DAY_IN_SECONDS) return 1;
  return span >= 30 * DAY_IN_SECONDS ? 30 : 7;
}

/** Figures of a bot's performance: returns and largest losses, as fractions, over periods of different length. */
const OVERVIEW_FIELDS = [
  'apr',
  'mdd',
  'seven_day_ror',
  'seven_day_ror_usdt',
  'seven_day_mdd',
  'thirty_day_ror',
  'thirty_day_ror_usdt',
  'thirty_day_mdd',
  'ninety_day_ror',
  'ninety_day_ror_usdt',
  'ninety_day_mdd',
  'half_year_ror',
  'half_year_ror_usdt',
  'half_year_mdd',
  'aror',
  'aror_usdt',
  'aror_mdd',
  'rota',
  'rota_usdt',
  'total_income',
  'average_price',
  'ath',
  'paired_count',
  'paired_apr',
  'open_quote_price',
  'seven_day_grid_ror_usdt',
  'seven_day_profit_usdt',
  'seven_day_grid_profit_usdt',
  'thirty_day_grid_ror_usdt',
  'thirty_day_profit_usdt',
  'thirty_day_grid_profit_usdt',
  'ninety_day_grid_ror_usdt',
  'ninety_day_profit_usdt',
  'ninety_day_grid_profit_usdt',
  'half_year_grid_ror_usdt',
  'half_year_profit_usdt',
  'half_year_grid_profit_usdt',
  'grid_aror_usdt',
  'year_profit_usdt',
  'year_grid_profit_usdt',
  'grid_rota_usdt',
  'profit_usdt',
  'grid_profit_usdt',
  'rota_mdd',
] as const;

export type GridOverview = Record<(typeof OVERVIEW_FIELDS)[number], number>;

/** Converts answers of the bot services into what the grid detail screens draw. */
export const TradingBotResConvertUtils = {
  /**
   * Pages of a grid's paired orders. `newTimeTypes` are the types of bots whose exchange orders name the time of their
   * last trade in `last_trade_timestamp`.
   */
  queryGridPairedCloseOrderListV2Handle(
    answer: WireOrderPairPage | null,
    newTimeTypes: readonly ExchangeOrderType[],
    orderType: ExchangeOrderType,
  ): OrderPairPage {
    const hasNewTimeField = newTimeTypes.includes(orderType);
    return {
      nextPageToken: answer?.next_page_token,
      pairedOrderList: listOf(answer?.results).flatMap((pair) => convertPair(pair, hasNewTimeField)),
    };
  },

  queryGridProBalanceSequenceHandle(
    answer: WireHistoryPoint[] | { results?: WireHistoryPoint[] | null } | null,
  ): BalanceSequence {
    const points = listOf(Array.isArray(answer) ? answer : answer?.results);
    const sequence = points.map(convertPoint);
    return {
      period_type: periodOf(sequence),
      previous_history_trx: points.reduce((sum, point) => sum + numberOf(point.transaction), 0),
      sequence,
    };
  },

  queryGridOverviewHandle(answer: Partial<Record<keyof GridOverview, WireAmount>> | null): GridOverview {
    return Object.fromEntries(OVERVIEW_FIELDS.map((field) => [field, numberOf(answer?.[field])])) as GridOverview;
  },
};
