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
    /** 0 when the order only sells. */
    buy: numberOf(data.buy),
    amount: numberOf(data.amount),
    buy_amount: numberOf(data.buy_amount),
    average_buy_price: numberOf(data.average_buy_price),
    /** A fraction. */
    trailing_percentage: numberOf(data.trailing_percentage),
    /** What the server reports after closing. */
    trailing_stop_profit: numberOf(data.trailing_stop_profit),
    /** The order's own progress. */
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
    /** 0 while the trigger hasn't fired. */
    triggerTime: numberOf(data.trigger_time),
  };
}

export function convertSmartTrade(record: WireBotRecord<WireSmartTradeData>) {
  const data = botData(record);
  return {
    smartType: data.smart_type ?? undefined,
    buy: numberOf(data.buy),
    /** Base amount; the quote amount to spend for a trade that only buys. */
    amount: numberOf(data.amount),
    buyAmountFilled: numberOf(data.buy_amount_filled),
    buyCost: numberOf(data.buy_cost),
    sellPrice: numberOf(data.sell_price),
    closedPrice: optionalNumber(data.closed_price),
    totalInvest: numberOf(data.total_invest),
    trigger: numberOf(data.trigger),
    lossStop: numberOf(data.loss_stop),
    /** Fractions. */
    trailingPercentage: numberOf(data.trailing_percentage),
    trailingBuyPercent: numberOf(data.trailing_buy_percent),
    /** 0 while the trigger isn't reached. */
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
  /** Quote amount spent so far. */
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
    /** Number of slices. */
    totalTimes: numberOf(data.total_times),
    totalVolume: numberOf(data.total_volume),
    totalFee: optionalNumber(data.total_fee),
  };
}

export function convertRecurringBuy(record: WireBotRecord<WireSlicedOrderData>) {
  const data = botData(record);
  return {
    ...slicedOrder(data),
    /** Quote amount of each buy. */
    perVolume: numberOf(data.per_volume),
    latestPrice: undefined as number | undefined,
    profitPercent: NOT_KNOWN,
  };
}
