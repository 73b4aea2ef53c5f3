import type {
  WireSlicedOrderData,
  WireSmartTradeData,
  WireStopLimitData,
  WireStopLimitProData,
  WireTrailingStopData,
} from '../wireBotData';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { NOT_KNOWN } from './noProfitYet';
import { numberOf, optionalNumber } from './readWire';

export function convertStopLimit(record: WireBotRecord<WireStopLimitData>) {
  const data = botData(record);
  return {
    side: data.side ?? undefined,
    /** Trigger price. */
    stop: numberOf(data.stop),
    limit: numberOf(data.limit),
    amount: numberOf(data.amount),
    filled_amount: numberOf(data.filled_amount),
    filled_value: numberOf(data.filled_value),
    investment: 0,
    profit: 0,
  };
}

export function convertTrailingStop(record: WireBotRecord<WireTrailingStopData>) {
  const data = botData(record);
  return {
    trigger: numberOf(data.trigger),
    /** Price of the buy before the sale; 0 when the order only sells. */
    buy: numberOf(data.buy),
    amount: numberOf(data.amount),
    buy_amount: numberOf(data.buy_amount),
    average_buy_price: numberOf(data.average_buy_price),
    /** A fraction: 0.05 is 5%. */
    trailing_percentage: numberOf(data.trailing_percentage),
    /** Profit that the server reports after the order has ended. */
    trailing_stop_profit: numberOf(data.trailing_stop_profit),
    /** Step that the order has reached. */
    state: data.status ?? undefined,
    lossStop: numberOf(data.loss_stop),
    latestPrice: undefined as number | undefined,
    investment: 0,
    profit: NOT_KNOWN,
  };
}

export function convertStopLimitPro(record: WireBotRecord<WireStopLimitProData>) {
  const data = botData(record);
  return {
    side: data.side ?? undefined,
    price: numberOf(data.price),
    amount: numberOf(data.amount),
    filled_amount: numberOf(data.filled_amount),
    filled_value: numberOf(data.filled_value),
    /** Trigger price. */
    condition: numberOf(data.condition),
    /** Time at which the trigger price was reached; 0 before that. */
    triggerTime: numberOf(data.trigger_time),
  };
}

export function convertSmartTrade(record: WireBotRecord<WireSmartTradeData>) {
  const data = botData(record);
  return {
    smartType: data.smart_type ?? undefined,
    buy: numberOf(data.buy),
    /** Amount of the base coin. For a trade that only buys, the amount of the quote coin to spend. */
    amount: numberOf(data.amount),
    buyAmountFilled: numberOf(data.buy_amount_filled),
    buyCost: numberOf(data.buy_cost),
    sellPrice: numberOf(data.sell_price),
    closedPrice: optionalNumber(data.closed_price),
    totalInvest: numberOf(data.total_invest),
    trigger: numberOf(data.trigger),
    lossStop: numberOf(data.loss_stop),
    /** `trailingPercentage` and `trailingBuyPercent` are fractions. */
    trailingPercentage: numberOf(data.trailing_percentage),
    trailingBuyPercent: numberOf(data.trailing_buy_percent),
    /** Time at which the trigger price was reached; 0 before that. */
    triggerTime: numberOf(data.trigger_time),
    latestPrice: undefined as number | undefined,
    profit: 0,
    profitPercent: 0,
  };
}

const slicedOrder = (data: Partial<WireSlicedOrderData>) => ({
  /** Seconds between two trades. */
  interval: numberOf(data.interval),
  traded: numberOf(data.traded),
  traded_count: numberOf(data.traded_count),
  /** Amount of the quote coin spent so far. */
  investment: numberOf(data.investment),
  /** Seconds since the epoch. */
  lastInvestTime: numberOf(data.last_invest_time),
  canRetry: data.can_retry ?? undefined,
  profit: NOT_KNOWN,
});

export function convertTwap(record: WireBotRecord<WireSlicedOrderData>) {
  const data = botData(record);
  return {
    ...slicedOrder(data),
    side: data.side ?? undefined,
    /** Number of trades into which the whole amount is split. */
    totalTimes: numberOf(data.total_times),
    totalVolume: numberOf(data.total_volume),
    totalFee: optionalNumber(data.total_fee),
  };
}

export function convertRecurringBuy(record: WireBotRecord<WireSlicedOrderData>) {
  const data = botData(record);
  return {
    ...slicedOrder(data),
    /** Amount of the quote coin for each buy. */
    perVolume: numberOf(data.per_volume),
    latestPrice: undefined as number | undefined,
    profitPercent: NOT_KNOWN,
  };
}
