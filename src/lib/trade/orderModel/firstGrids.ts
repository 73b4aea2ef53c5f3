/*
 * Converts the records of two kinds of grid bot, which share one wire type, into two differently
 * shaped objects. Both converters spread in the same blocks for pair sums, price figures and
 * holdings, and both get the starting investment from `investedAt`. The profit of completed pairs
 * is `gridProfit` in one shape and `profit` in the other, so code that handles both has to pick
 * the name by type. Price-dependent figures leave here as placeholders.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireFirstGridData } from '../wireGridData';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { gridTrigger } from './gridTrigger';
import { NOT_KNOWN } from './noProfitYet';
import { numberOf, numberWhenSet, optionalNumber } from './readWire';

/** Worth of a bot's first coins, in the quote coin. */
const investedAt = (price: number, base: number, quote: number): number =>
  new SafeDecimal(price).mul(base).add(quote).toNumber();

/**
 * A missing fee rate becomes null, not 0. The `??` replaces only an absent result, so a rate of 0
 * returned by `optionalNumber` is kept and stays distinct from "no rate set".
 */
const pairSums = (data: Partial<WireFirstGridData>) => ({
  totalCost: numberOf(data.paired_cost),
  totalFeeInQuote: numberOf(data.paired_fee_in_quote),
  totalFeeRefundInQuote: numberOf(data.paired_fee_refund_in_quote),
  /** "Pured" figures count only the bot's own pairs of orders. */
  puredCost: numberOf(data.pured_paired_cost),
  puredFeeInQuote: numberOf(data.pured_paired_fee_in_quote),
  puredFeeRefundInQuote: numberOf(data.pured_paired_fee_refund_in_quote),
  userDefineFeeRate: optionalNumber(data.user_defined_fee_rate) ?? null,
});

/**
 * The closing prices are optional, so readers must handle their absence; the two amounts are plain
 * numbers. None of these keys occurs in `priceFigures`, so the order of the two spreads doesn't
 * matter.
 */
const holdings = (data: Partial<WireFirstGridData>) => ({
  closedPrice: optionalNumber(data.closed_price),
  closedQuotePrice: optionalNumber(data.closed_quote_price),
  latestBaseAmount: numberOf(data.base_amount),
  latestQuoteAmount: numberOf(data.quote_amount),
});

/** Figures that depend on prices, filled in by the profit rules. */
const priceFigures = () => ({
  latestPrice: undefined as number | undefined,
  unrealizedProfit: NOT_KNOWN,
  unrealizedProfitPercent: NOT_KNOWN,
  puredUnrealizedProfit: NOT_KNOWN,
  puredUnrealizedProfitPercent: NOT_KNOWN,
  totalProfit: NOT_KNOWN,
  totalProfitPercent: NOT_KNOWN,
  puredTotalProfit: NOT_KNOWN,
  puredTotalProfitPercent: NOT_KNOWN,
});

export function _convertToGridOrderInfo(record: WireBotRecord<WireFirstGridData>) {
  const data = botData(record);
  const initPrice = numberOf(data.init_price);
  const gridProfit = numberOf(data.grid_profit);
  const puredGridProfit = numberOf(data.pured_paired_profit);
  // `totalInvest` values the first coins at the start price: with an `initPrice` of 20, 3 base
  // coins and 40 quote coins it is 20 × 3 + 40 = 100. Each `...Original` field starts equal to its
  // partner, so the server's figure survives if the partner is changed later.
  return {
    queryOrderTimestamp: 0,
    high: numberOf(data.top),
    low: numberOf(data.bottom),
    /** Amount of the base coin in each of the grid's orders. */
    amount: numberOf(data.per_volume),
    /** Number of price levels. */
    number: numberOf(data.row),
    stop: numberOf(data.loss_stop),
    trx_history: numberOf(data.exchange_order_pair_count),
    ...pairSums(data),
    initPrice,
    totalInvest: investedAt(initPrice, numberOf(data.init_base_amount), numberOf(data.init_quote_amount)),
    transactionAmount: numberOf(data.closed_exchange_order_count),
    gridProfit,
    gridProfitOriginal: gridProfit,
    gridProfitPercent: NOT_KNOWN,
    puredGridProfit,
    puredGridProfitOriginal: puredGridProfit,
    puredGridProfitPercent: NOT_KNOWN,
    ...priceFigures(),
    ...holdings(data),
    exchangeOrderIds: [] as string[],
    exchangeOrders: [] as unknown[],
    canRetry: data.can_retry,
    lastRetryTime: data.last_retry_time,
    isAutoStopped: data.is_auto_stopped || false,
  };
}

export function _convertToIGOrderInfo(record: WireBotRecord<WireFirstGridData>) {
  const data = botData(record);
  const initPrice = numberOf(data.init_price);
  const profit = numberOf(data.profit);
  const puredProfit = numberOf(data.pured_paired_profit);
  // Read before the object is built because it serves twice: as a field and as the price that
  // values the first coins.
  const condition = numberWhenSet(data.condition);
  // A trigger price takes precedence over the start price in `totalInvest`. With a `condition` of
  // 50, an `initPrice` of 48, 2 base coins and 10 quote coins, the result is 110, not 106. The
  // `||` also skips a `condition` of 0. The fields of `gridTrigger` come last, so they win over an
  // earlier field of the same name.
  return {
    stop: numberWhenSet(data.loss_stop),
    /** Take-profit price. */
    trailing: numberWhenSet(data.profit_stop),
    investment: 0,
    queryOrderTimestamp: 0,
    low: numberOf(data.bottom),
    bounds: numberOf(data.bounds),
    openInitPrice: initPrice,
    initPrice,
    /** Profit per grid, a fraction. */
    rate: numberOf(data.rate),
    ...pairSums(data),
    totalInvest: investedAt(condition || initPrice, numberOf(data.init_base_amount), numberOf(data.init_quote_amount)),
    transactionAmount: numberOf(data.closed_exchange_order_count),
    /** Profit of completed pairs, called `gridProfit` by later grids. */
    profit,
    profitOriginal: profit,
    profitPercent: NOT_KNOWN,
    puredProfit,
    puredProfitOrigin: puredProfit,
    puredProfitPercent: NOT_KNOWN,
    ...priceFigures(),
    trx_history: numberOf(data.exchange_order_pair_count),
    ...holdings(data),
    canRetry: data.can_retry,
    lastRetryTime: data.last_retry_time,
    investAllocate: numberOf(data.invest_allocate),
    condition,
    conditionDirection: numberWhenSet(data.condition_direction),
    triggerTime: numberOf(data.trigger_time),
    ...gridTrigger(data, record.status),
  };
}

/**
 * Both record types are inferred from the converters, so a changed field changes the type
 * everywhere. That is why placeholders carry casts such as `undefined as number | undefined`:
 * without them the type would not admit a later number.
 */
export type FirstGridRecord = ReturnType<typeof _convertToGridOrderInfo>;
export type InfinityGridRecord = ReturnType<typeof _convertToIGOrderInfo>;
