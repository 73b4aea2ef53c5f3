/*
 * Converts futures grids: single ones, and hedge grids made of a long and a short half. Both paths
 * start from an older grid converter and lay the position, margin and stop fields over its result,
 * so the order of the merges decides which value is kept. A hedge half is first wrapped as a
 * record of its own to fit that converter. The hedge grid then combines its halves with totals
 * that the server reports for the whole bot.
 */
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { convertState, handleState, isBotRunning } from '../orderStates';
import { parseDisplay } from '../symbolNames';
import { GridFuturesTrend } from '../wireBotSettings';
import { ExchangeID } from '../wireExchangeIds';
import type { WireFuturesGridData, WireHedgeGridData, WireHedgeHalf } from '../wireGridData';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { _convertGridV3ToInnerOrderInfo, _convertGridV5ToInnerOrderInfo } from './gridRecord';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { nonZeroNumber, numberOf, numberWhenSet, optionalNumber, textOf, whenSet } from './readWire';

/**
 * Adds up in `SafeDecimal` and turns only the final sum into a plain number. The hedge converter
 * passes undefined for a half that is absent.
 */
const sumOf = (...values: DecimalInput[]): number => SafeDecimal.sum(values).toNumber();

/**
 * Average price of the contracts held, including losses: the open price, plus the margin's loss since then divided by
 * the number of coins.
 */
function averageOpenPrice(data: Partial<WireFuturesGridData> | WireHedgeHalf): number {
  // Zero coins return 0 early, since the sum below divides by this amount. The sign is kept: a
  // negative amount moves the average below the open price after a loss, a positive one above it.
  const held = new SafeDecimal(data.base_amount);
  if (held.isZero()) return 0;
  // With an investment of 100, 20 of extra margin, a balance of 90, 2 coins and an open price of
  // 50, the loss is 30, or 15 a coin, and the average is 65. With -2 coins it is 35.
  return new SafeDecimal(data.quote_investment)
    .add(data.extra_margin)
    .sub(data.margin_balance)
    .div(held)
    .add(data.position_open_price)
    .toNumber();
}

/** Figures of a position and its margin. Most amounts are decimal texts. */
const positionOf = (data: Partial<WireFuturesGridData> | WireHedgeHalf) => ({
  /** Negative for a short position. */
  position: textOf(data.position, '0'),
  position_open_price: textOf(data.position_open_price, '0'),
  margin_balance: textOf(data.margin_balance, '0'),
  extra_margin: textOf(data.extra_margin, '0'),
  quote_investment: numberOf(data.quote_investment),
  unlock_quote_amount: data.unlock_quote_amount,
  quote_amount_sell: textOf(data.quote_amount_sell),
  openPositionBuyLimit: numberWhenSet(data.open_position_buy_limit),
  openPositionSellLimit: numberWhenSet(data.open_position_sell_limit),
  risk_status: whenSet(data.risk_status),
  margin_status: data.margin_status,
  /** Investment on which percentages are based. Added margin doesn't count. */
  totalCost: numberOf(data.quote_investment),
  totalInvest: numberOf(data.quote_investment),
  /** This percentage and the next one also count profit that was taken out. */
  total_profit_percentage: NOT_KNOWN,
  grid_profit_percentage: NOT_KNOWN,
});

export function _convertGridV4FuturesToInnerOrderInfo(record: WireBotRecord<WireFuturesGridData>) {
  const data = botData(record);
  // Later entries replace earlier ones of the same name, so the position fields and those written
  // out below win over the base converter's. `avgOpenPrice` prefers the server's figure and is
  // calculated only where that is absent.
  return {
    ..._convertGridV5ToInnerOrderInfo(record),
    ...positionOf(data),
    avgOpenPrice: optionalNumber(data.avg_open_price) ?? averageOpenPrice(data),
    /** Upper stop-loss price of a grid without a direction. */
    stopHigh: nonZeroNumber(data.loss_stop_high),
    per_volume: textOf(data.per_volume, '0'),
    init_base_amount: textOf(data.init_base_amount, '0'),
    closed_quote_price: data.closed_quote_price,
    investment_from: data.investment_from,
    bonus_fee: data.bonus_fee,
    bonus_fee_ratio: data.bonus_fee_ratio,
    bonus_back_quote: data.bonus_back_quote,
    bonus_back_usdt: data.bonus_back_usdt,
    /** Whether the position is locked. */
    locked_order: !!data.locked_order,
    shared_profit: data.shared_profit,
    profitReinvest: numberOf(data.profit_reinvest),
    estimate_liquidation_price_up: data.estimate_liquidation_price_up,
    estimate_liquidation_price_down: data.estimate_liquidation_price_down,
  };
}

/**
 * Serves the whole hedge grid and each half, so both levels have the same six keys. The `||` turns
 * null, undefined and a numeric 0 alike into an empty text.
 */
const stopSettings = (data: Partial<WireHedgeGridData> | WireHedgeHalf) => ({
  loss_stop_delay: data.loss_stop_delay || '',
  loss_stop_type: data.loss_stop_type || '',
  loss_stop: data.loss_stop || '',
  profit_stop_delay: data.profit_stop_delay || '',
  profit_stop_type: data.profit_stop_type || '',
  profit_stop: data.profit_stop || '',
});

function convertHedgeHalf(half: WireHedgeHalf, trend: GridFuturesTrend) {
  // `status` is taken out because in a half it is the state of the order, which a record keeps at
  // its top level. Inside `qv_order_data`, a `status` would mean the inner status; a half has that
  // in `strategy_status`.
  const { status, ...data } = half;
  const state = convertState(status, false);
  // The grid converter expects a whole record, so the half is dressed up as one. The id stays
  // blank, and the pair is left out here and added to the result from the half itself.
  const record = {
    qv_order_id: '',
    qv_order_type: ExchangeOrderType.gridV4FuturesHedgeGrid,
    status,
    qv_order_data: data,
  };
  // `Object.assign` writes into the converter's fresh result, and later arguments overwrite
  // earlier ones. The literal must stay last so that its values, such as `innerStatus` and
  // `trx_history`, prevail.
  return Object.assign(_convertGridV3ToInnerOrderInfo(record), positionOf(half), stopSettings(half), {
    trend,
    total_volume: textOf(half.total_volume, '0'),
    total_fee: textOf(half.total_fee, '0'),
    total_funding_fee: textOf(half.total_funding_fee, '0'),
    total_realized_profit: textOf(half.total_realized_profit, '0'),
    paired_volume: textOf(half.paired_volume, '0'),
    paired_fee: textOf(half.paired_fee, '0'),
    liquidation_triggered: half.liquidation_triggered ?? false,
    liquidation_price: half.liquidation_price ?? '',
    liquidation_fee: half.liquidation_fee ?? '',
    estimate_liquidation_price_up: half.estimate_liquidation_price_up ?? '',
    estimate_liquidation_price_down: half.estimate_liquidation_price_down ?? '',
    innerStatus: whenSet(half.strategy_status),
    avgOpenPrice: averageOpenPrice(half),
    stop_loss_enabled: half.stop_loss_enabled ?? undefined,
    stop_profit_enabled: half.stop_profit_enabled ?? undefined,
    state,
    isRunning: handleState(state),
    timestamp: numberOf(half.create_time),
    closeTimestamp: numberOf(half.close_time),
    msg: whenSet(half.reason_by),
    trx_history: numberOf(half.exchange_order_paired_count),
    base: half.base ?? '',
    quote: half.quote ?? '',
    baseDisplay: parseDisplay(half.base, half.quote, ExchangeID.VURUDUZ2).baseDisplay,
  });
}

export function _convertHedgeGridToInnerOrderInfo(record: WireBotRecord<WireHedgeGridData>) {
  const data = botData(record);
  // Each half is converted on its own, and an absent one stays undefined. Hence every read of a
  // half below uses `?.`.
  const long = data.long ? convertHedgeHalf(data.long, GridFuturesTrend.long) : undefined;
  const short = data.short ? convertHedgeHalf(data.short, GridFuturesTrend.short) : undefined;
  // The bot's own figure, not a sum over the halves.
  const gridProfit = numberOf(data.grid_profit);
  // Figures come from two sources: volumes, fees and margins from the bot's own data, while trade
  // counts, withdrawn profit, first quote amounts and `totalCost` are summed over the halves.
  // Halves with costs of 100 and 150 give 250. `isRunning` needs just one running half, so the bot
  // still counts as running after the other has ended.
  return {
    long,
    short,
    total_volume: textOf(data.total_volume, '0'),
    total_fee: textOf(data.total_fee, '0'),
    total_funding_fee: textOf(data.total_funding_fee, '0'),
    total_realized_profit: textOf(data.total_realized_profit, '0'),
    margin_balance: textOf(data.margin_balance, '0'),
    extra_margin: textOf(data.extra_margin, '0'),
    quote_investment: textOf(data.init_quote_investment, '0'),
    baseAmount: textOf(data.base_amount, '0'),
    risk_status: whenSet(data.risk_status),
    margin_status: data.margin_status,
    trx_24h: sumOf(long?.trx_24h, short?.trx_24h),
    trx_history: sumOf(long?.trx_history, short?.trx_history),
    gridProfit,
    gridProfitOriginal: gridProfit,
    filledOrdersAmount: numberOf(data.closed_exchange_order_count),
    transactionAmount: numberOf(data.placed_exchange_order_count),
    ...stopSettings(data),
    profitWithdrawn: sumOf(long?.profitWithdrawn, short?.profitWithdrawn),
    initQuoteAmount: sumOf(long?.initQuoteAmount, short?.initQuoteAmount),
    /**
     * Price above which the short half is liquidated. `estimate_liquidation_price_down` is the price below which the
     * long half is.
     */
    estimate_liquidation_price_up: data.short?.estimate_liquidation_price_up,
    estimate_liquidation_price_down: data.long?.estimate_liquidation_price_down,
    isRunning: isBotRunning(data.long?.status) || isBotRunning(data.short?.status),
    totalCost: sumOf(long?.totalCost, short?.totalCost),
    gridProfitPercent: NOT_KNOWN,
    ...noProfitYet(),
  };
}

export type FuturesGridRecord = ReturnType<typeof _convertGridV4FuturesToInnerOrderInfo>;
/**
 * The converter of a half is private to this module, so this type is the way for others to name
 * its result.
 */
export type HedgeHalfRecord = ReturnType<typeof convertHedgeHalf>;
export type HedgeGridRecord = ReturnType<typeof _convertHedgeGridToInnerOrderInfo>;
