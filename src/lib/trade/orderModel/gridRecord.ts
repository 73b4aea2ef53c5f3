/*
 * Turns the server's record of a grid bot into one flat object that mixes parsed numbers, texts
 * and flags. The base converter first settles in which coin the grid counts its profit, because
 * the cost rule, the split between investment and loan, and the debt all depend on that choice.
 * The later versions form a chain: V5 calls V4, V4 calls V3 and V3 calls the base converter, and
 * each adds its fields to the object it gets back. Profit figures leave here as `NOT_KNOWN`, since
 * nothing in the conversion knows a current price.
 */
import { _calcTotalCostByEarnBase, _calcTotalCostByEarnQuote } from '../profit/totalCost';
import { BotOrderCloseModel, GRID_TREND, GRID_TYPE, GridStopType } from '../wireBotSettings';
import type { WireGridData } from '../wireGridData';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { ownPart } from './gridLoan';
import { gridTrigger } from './gridTrigger';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { nonZeroNumber, numberOf, numberWhenSet, optionalNumber, textOf, whenSet } from './readWire';

type GridBot = WireBotRecord<WireGridData>;

/**
 * The settings that decide the profit coin for two of the types: `trend` counts for `gridLeverage`
 * and `earnCoin` for `gridLoan`. The converter also spreads this object into its result, so these
 * names are field names of the finished record too, and renaming one changes what readers of the
 * record see.
 */
interface ProfitCoin {
  trend?: string;
  earnCoin?: string;
}

/**
 * Whether a grid counts its profit in the base coin. Short grids and leveraged short grids do, and loan grids when they
 * earn the base coin.
 */
export function earnsBase(orderType: ExchangeOrderType, base: string, { trend, earnCoin }: ProfitCoin): boolean {
  // The type alone settles the short grids, whatever `trend` or `earnCoin` say. A `gridLoan` on
  // BTC/USDT with the earn coin BTC gives true, with USDT or without an earn coin false.
  switch (orderType) {
    case ExchangeOrderType.gridShort:
    case ExchangeOrderType.gridLeverageShort:
      return true;
    // This type can run in either direction, so the order type isn't enough. A missing trend
    // counts as not short, which means profit in the quote coin.
    case ExchangeOrderType.gridLeverage:
      return trend === GRID_TREND.short;
    case ExchangeOrderType.gridLoan:
      return earnCoin !== undefined && earnCoin === base;
    default:
      return false;
  }
}

/**
 * Converts the fields that all grids after `grid` and `ig` have. The converters for V3, V4, V5 and the futures grids
 * add further fields.
 */
export function _convertToInnerOrderInfo(record: GridBot) {
  // The plain numbers below are read ahead of the result because the cost, the loan and several
  // fields share them.
  const data = botData(record);
  const initPrice = numberOf(data.init_price);
  const initBaseAmount = numberOf(data.init_base_amount);
  const initQuoteAmount = numberOf(data.init_quote_amount);
  // Stays apart from `initPrice` although both are prices: the cost rule takes both, and the loan
  // is valued at the trigger price when there is one.
  const condition = numberWhenSet(data.condition);
  const profitCoin = { trend: whenSet(data.trend), earnCoin: whenSet(data.earn_coin) };
  const inBase = earnsBase(record.qv_order_type, record.base ?? '', profitCoin);
  // Both rules take the same four arguments, so the choice can be made once here. The amount that
  // comes out is in the coin that `inBase` names, and `ownPart` must be told the same through
  // `countsBase`.
  const costRule = inBase ? _calcTotalCostByEarnBase : _calcTotalCostByEarnQuote;
  const leverage = numberOf(data.leverage);
  // Separates the owner's money from the loan, and the rest pattern keeps `owedBase` and
  // `owedQuote` for the result. For a `gridLoan` with leverage 1, funds of 1000 in the quote coin
  // and a price of 50000, there are 2 parts: 500 is the owner's and 500 is borrowed. If the loan
  // coin is the base, `owedBase` becomes 500 / 50000 = 0.01 and `owedQuote` 0. The price uses
  // `||`, so a trigger of 0 falls back to `initPrice` just as a missing one does. Without a loan
  // coin the debt is taken to be in the profit coin.
  const { own: totalCost, ...owed } = ownPart({
    orderType: record.qv_order_type,
    leverage,
    funds: costRule(initBaseAmount, initPrice, condition, initQuoteAmount),
    price: condition || initPrice,
    countsBase: inBase,
    owesBase: data.loan_coin ? data.loan_coin === record.base : inBase,
  });
  // Each of these three values fills two fields of the result, which therefore start out equal.
  const baseAmount = numberOf(data.base_amount);
  const quoteAmount = numberOf(data.quote_amount);
  const gridProfit = numberOf(data.grid_profit);
  // `totalInvest` and `totalCost` hold the same amount, without the loan. `openInitPrice` falls
  // back to `initPrice` when the server sends none. The trigger flags are computed from the outer
  // `record.status`, not from a status inside the data.
  return {
    high: numberOf(data.top),
    low: numberOf(data.bottom),
    /** Number of price levels. */
    number: numberOf(data.row),
    /** Amount of the base coin in each of the grid's orders. */
    amount: numberOf(data.per_volume),
    gridType: data.grid_type || GRID_TYPE.arithmetic,
    /**
     * Stop-loss; `trailing` is the take-profit. Each is a price. For futures grids `loss_stop_type` and
     * `profit_stop_type` can make it an amount or a ratio.
     */
    stop: nonZeroNumber(data.loss_stop),
    trailing: nonZeroNumber(data.profit_stop),
    ...profitCoin,
    leverage,
    liquidatedPrice: numberOf(data.liquidation_price),
    liquidatedDirection: numberOf(data.liquidation_direction),
    loanCoin: textOf(data.loan_coin),
    openAction: whenSet(data.open_action),

    condition,
    conditionDirection: numberWhenSet(data.condition_direction),
    triggerTime: numberOf(data.trigger_time),
    ...gridTrigger(data, record.status),

    initPrice,
    initBaseAmount,
    initQuoteAmount,
    openPrice: numberOf(data.open_price),
    openInitPrice: optionalNumber(data.open_init_price) ?? initPrice,
    openBaseAmount: numberOf(data.open_base_amount),
    /** Average buy price, lowered by profits. */
    averageCost: numberOf(data.average_cost),
    /** Average price of the base coins held. */
    avgOpenPrice: numberOf(data.avg_open_price),
    quoteFeeRemain: numberOf(data.quote_fee_remain),
    quoteFeeReserve: numberOf(data.quote_fee_reserve),
    baseFeeReserve: numberOf(data.base_fee_reserve),
    totalFeeInBase: numberOf(data.total_fee_in_base),
    totalInvest: totalCost,
    /** The owner's investment, in the coin of the profit. Every percentage divides by this amount. */
    totalCost,
    ...owed,
    baseAmount,
    quoteAmount,
    latestBaseAmount: baseAmount,
    latestQuoteAmount: quoteAmount,
    closedPrice: optionalNumber(data.closed_price),
    closedQuotePrice: optionalNumber(data.closed_quote_price),
    /** Whether stopping the bot sells its coins into the coin of the profit. */
    convertCoin: !!data.convert_into_earn_coin,
    canRetry: data.can_retry,
    userDefineFeeRate: optionalNumber(data.user_defined_fee_rate) ?? null,

    gridProfitOriginal: gridProfit,
    pairedFeeInQuote: numberOf(data.paired_fee_in_quote),
    pairedFeeInBase: numberOf(data.paired_fee_in_base),
    profitWithdrawn: numberOf(data.profit_withdrawn),

    trx_24h: numberOf(data.trx_24h),
    trx_history: numberOf(data.exchange_order_pair_count),
    transactionAmount: numberOf(data.placed_exchange_order_count),
    filledOrdersAmount: numberOf(data.closed_exchange_order_count),

    initMargin: numberOf(data.init_margin),
    lockedMargin: numberOf(data.locked_margin),
    realizedProfit: numberOf(data.realized_profit),
    futureFeeTotal: numberOf(data.future_fee_total),
    swapFeeTotal: numberOf(data.swap_fee_total),

    latestPrice: undefined as number | undefined,
    gridProfit,
    gridProfitPercent: NOT_KNOWN,
    ...noProfitYet(),
  };
}

/**
 * Calls the base converter first and writes its own fields onto the fresh object that comes back,
 * so no copy is made and the server's record stays as it was.
 */
export function _convertGridV3ToInnerOrderInfo(record: GridBot) {
  const data = botData(record);
  // Parsed before the comparison below because the server sends text: "0.00" becomes 0 and means a
  // fixed range, while "0.01" turns following on.
  const movingTrailingUpParam = numberOf(data.moving_trailing_up_param);
  return Object.assign(_convertToInnerOrderInfo(record), {
    baseNeed: numberOf(data.base_need),
    quoteNeed: numberOf(data.quote_need),
    isTrialFund: data.is_trial_fund ?? false,
    pausePrice: numberOf(data.pause_price),
    lossStopDelay: numberWhenSet(data.loss_stop_delay),
    profitStopDelay: numberWhenSet(data.profit_stop_delay),
    /** Whether the price range follows a rising price. */
    movingOpened: movingTrailingUpParam !== 0,
    movingIndicatorType: whenSet(data.moving_indicator_type),
    movingIndicatorInterval: whenSet(data.moving_indicator_interval),
    movingIndicatorParam: whenSet(data.moving_indicator_param),
    movingTrailingUpParam,
    profit_reinvest: data.profit_reinvest,
  });
}

/**
 * Adds to the V3 result. `open_base_amount` repeats the value that the base converter already
 * stores as `openBaseAmount`, so a change to one has to cover the other. When `close_sell_model`
 * is missing or empty, `convert_into_earn_coin` decides: true gives `TO_QUOTE`, otherwise
 * `NOT_SELL`. The models for take-profit and stop-loss ignore that flag and fall back to
 * `TO_QUOTE`. Fields with `?? null` keep a 0 or an empty text as sent.
 */
export function _convertGridV4ToInnerOrderInfo(record: GridBot) {
  const data = botData(record);
  return Object.assign(_convertGridV3ToInnerOrderInfo(record), {
    profitAutoReinvest: !!data.profit_auto_reinvest,
    open_base_amount: numberOf(data.open_base_amount),
    open_quote_amount: numberOf(data.open_quote_amount),
    openBasePrice: numberOf(data.open_base_price),
    openQuotePrice: numberOf(data.open_quote_price),
    breakEvenWithoutGridProfit: numberOf(data.break_even_without_grid_profit),
    breakEvenWithGridProfit: numberOf(data.break_even_with_grid_profit),
    next_auto_reinvest_time: data.next_auto_reinvest_time,
    close_sell_model:
      data.close_sell_model ||
      (data.convert_into_earn_coin ? BotOrderCloseModel.TO_QUOTE : BotOrderCloseModel.NOT_SELL),
    close_sell_model_profit_stop: data.close_sell_model_profit_stop || BotOrderCloseModel.TO_QUOTE,
    close_sell_model_loss_stop: data.close_sell_model_loss_stop || BotOrderCloseModel.TO_QUOTE,
    base_amount_before_sell: textOf(data.base_amount_before_sell),
    quote_amount_before_sell: textOf(data.quote_amount_before_sell),
    base_amount_sell: textOf(data.base_amount_sell),
    quote_amount_sell: textOf(data.quote_amount_sell),
    base_sell_price: textOf(data.base_sell_price),
    quote_sell_price: textOf(data.quote_sell_price),
    unlock_usdt_amount: textOf(data.unlock_usdt_amount),
    closed_fee: data.closed_fee ?? null,
    cate_type: data.cate_type ?? null,
    channel: data.channel ?? null,
    share_ratio: data.share_ratio ?? null,
    usdt_investment: data.usdt_investment ?? null,
    init_usdt_investment: data.init_usdt_investment ?? null,
    share_profit: data.share_profit ?? null,
    invest_coin: data.invest_coin ?? null,
    nickname: data.nickname ?? null,
    parameter_hidden: data.parameter_hidden ?? false,
    profit_withdrawn_usdt: textOf(data.profit_withdrawn_usdt),
    profit_withdrawn_usdt_u: textOf(data.profit_withdrawn_usdt_u),
    profit_withdrawn_usdt_s: textOf(data.profit_withdrawn_usdt_s),
  });
}

/**
 * The two stop types tell how to read `stop` and `trailing`, which the base converter has already
 * stored as bare numbers. Without a type they are prices. Both slippages pass through unparsed.
 */
export function _convertGridV5ToInnerOrderInfo(record: GridBot) {
  const data = botData(record);
  return Object.assign(_convertGridV4ToInnerOrderInfo(record), {
    loss_stop_type: data.loss_stop_type ?? GridStopType.price,
    profit_stop_type: data.profit_stop_type ?? GridStopType.price,
    slippage: data.slippage,
    close_slippage: data.close_slippage,
  });
}

/**
 * Derived from the converter, so a field added there appears in the type without a second edit.
 */
export type GridRecord = ReturnType<typeof _convertToInnerOrderInfo>;
/**
 * An intersection of what the base, V3 and V4 converters add, because `Object.assign` joins their
 * types.
 */
export type GridV4Record = ReturnType<typeof _convertGridV4ToInnerOrderInfo>;
