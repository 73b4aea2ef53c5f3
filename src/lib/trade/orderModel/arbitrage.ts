import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { convertState } from '../orderStates';
import { guardedPercentOf } from '../profit/percent';
import type { WireArbitrageData } from '../wireBotData';
import { ExchangeOrderStatus } from '../wireOrderStates';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { numberOf, optionalNumber, textOf } from './readWire';

type ArbitrageBot = WireBotRecord<WireArbitrageData>;

/** The part of a running bot's investment that is the margin of its contracts. */
function swapMarginOf(record: ArbitrageBot): SafeDecimal {
  const { swap_position, swap_open_price, leverage } = botData(record);
  const atWork = convertState(record.status, false) === ExchangeOrderStatus.submitted;
  // A coin-margined bot uses the coins that it has bought as margin: they aren't counted twice.
  if (!atWork || record.qv_order_type === ExchangeOrderType.cm_fsa) return new SafeDecimal(0);
  return SafeDecimal.mul(swap_position, swap_open_price)
    .abs()
    .div(leverage || 1);
}

/**
 * The part of the investment that is in positions. Never more than the investment, even where contracts cost more than
 * the coin.
 */
function openInvestmentOf(record: ArbitrageBot): number {
  const data = botData(record);
  const inPositions = swapMarginOf(record)
    .add(SafeDecimal.mul(data.spot_position, data.spot_open_price))
    .add(data.spot_fee)
    .add(data.swap_fee);
  return SafeDecimal.min(inPositions, data.investment).toNumber();
}

/** Number of funding payments in a year: three a day. */
export const FUNDING_PERIODS_A_YEAR = 365 * 3;

/**
 * Annualized funding income, in percent of the investment. Coin-margined bots earn in the coin, whose price is `price`.
 */
export function annualizedReturns(
  bot: Record<'investment' | 'average_1day' | 'average_7days' | 'totalFundingFee' | 'fundingFeeTimes', number> & {
    average_always?: number;
  },
  price: number,
) {
  const yearly = (incomeOfPeriod: SafeDecimal | number): number =>
    guardedPercentOf(SafeDecimal.mul(incomeOfPeriod, price).mul(FUNDING_PERIODS_A_YEAR), bot.investment);
  return {
    annualizedReturn_1day: yearly(bot.average_1day),
    annualizedReturn_7days: yearly(bot.average_7days),
    /** Annualized return since the start of the bot, despite the field's name. */
    annualizedReturn_30days: bot.fundingFeeTimes
      ? yearly(bot.average_always ?? new SafeDecimal(bot.totalFundingFee).div(bot.fundingFeeTimes))
      : 0,
  };
}

function commonInfo(record: ArbitrageBot) {
  const data = botData(record);
  return {
    investment: numberOf(data.investment),
    highestInvestment: numberOf(data.highest_investment),
    openInvestment: openInvestmentOf(record),
    /** Market and coins of the bot's perpetual contract. */
    swapExchange: data.swap_exchange ?? undefined,
    swapBase: data.swap_base ?? undefined,
    swapQuote: data.swap_quote ?? undefined,
    /**
     * Price gaps at which the bot opens and closes positions, as fractions. The server sends the closing gap with the
     * opposite sign.
     */
    priceDiffLimit: numberOf(data.price_diff_limit),
    closePriceDiffLimit: new SafeDecimal(0).sub(data.close_price_diff_limit).toNumber(),
    spotOpenPrice: numberOf(data.spot_open_price),
    swapOpenPrice: numberOf(data.swap_open_price),
    /** Amounts of the base coin, negative for short positions. */
    spotPosition: numberOf(data.spot_position),
    swapPosition: numberOf(data.swap_position),
    spotFee: numberOf(data.spot_fee),
    swapFee: numberOf(data.swap_fee),
    totalFundingFee: numberOf(data.total_funding_fee),
    fundingFeeTimes: numberOf(data.funding_fee_times),
    swapInitMargin: numberOf(data.swap_init_margin),
    closedPrice: numberOf(data.closed_price),
    profitWithdrawn: numberOf(data.total_withdrawn_funding_fee),
    /** Average funding income of one funding period, for the current investment. */
    average_1day: numberOf(data.average_1day),
    average_7days: numberOf(data.average_7days),
    average_30days: numberOf(data.average_30days),
    average_always: optionalNumber(data.average_always),
    annualizedReturn_1day: NOT_KNOWN,
    annualizedReturn_7days: NOT_KNOWN,
    annualizedReturn_30days: NOT_KNOWN,
    accumulatedFee: NOT_KNOWN,
    ...noProfitYet(),
  };
}

export function _convertToCMFSAOrderInfo(record: ArbitrageBot) {
  const data = botData(record);
  return {
    ...commonInfo(record),
    adlRealizedPnl: numberOf(data.adl_realized_pnl),
    initPrice: numberOf(data.init_price),
    profit: NOT_KNOWN,
    profitPercent: NOT_KNOWN,
    currentTaskProgress: numberOf(data.current_task_progress),
    currentTaskProgressTotal: numberOf(data.current_task_progress_total),
    autoSettlement: data.auto_settlement,
    realizedFundingFee: textOf(data.realized_funding_fee, '0'),
    realizedFundingFeeValue: textOf(data.realized_funding_fee_value, '0'),
    settlementCoin: data.settlement_coin || (record.quote ?? ''),
    initialQuote: record.quote ?? '',
  };
}

export function _convertToReverseFSAOrderInfo(record: ArbitrageBot) {
  const data = botData(record);
  return {
    ..._convertToCMFSAOrderInfo(record),
    spotRealizedPnl: numberOf(data.spot_realized_pnl),
    swapRealizedPnl: numberOf(data.swap_realized_pnl),
  };
}

export function _convertToFSAOrderInfo(record: ArbitrageBot) {
  const data = botData(record);
  const info = commonInfo(record);
  return {
    ...info,
    ...annualizedReturns(info, 1),
    spotRealizedPnl: numberOf(data.spot_realized_pnl),
    swapRealizedPnl: numberOf(data.swap_realized_pnl),
    leverage: numberOf(data.leverage),
    liquidatedPrice: numberOf(data.liquidation_price),
    autoClosePrice: numberOf(data.auto_close_price),
    /** Realized arbitrage profit. */
    gridProfit: numberOf(data.grid_profit),
    gridProfitPercent: NOT_KNOWN,
    insuranceFee: numberOf(data.insurance_fee),
    insuranceDeductTotal: numberOf(data.insurance_deduct_total),
    strategyDeductTotal: numberOf(data.strategy_deduct_total),
    currentTask: data.current_task ?? undefined,
    currentTaskStatus: data.current_task_status ?? undefined,
    adjustAssetsDirection: data.adjust_assets_direction ?? undefined,
    adjustPositionDirection: data.adjust_position_direction ?? undefined,
    openingPosition: !!data.opening_position,
    addingPosition: !!data.adding_position,
    reducingPosition: !!data.reducing_position,
    adjustPositionTarget: numberOf(data.adjust_position_target),
    adjustPositionSpotAdjustedAmount: numberOf(data.adjust_position_spot_adjusted_amount),
    adjustPositionSpotAvgPrice: numberOf(data.adjust_position_spot_avg_price),
    adjustPositionSwapAdjustedAmount: numberOf(data.adjust_position_swap_adjusted_amount),
    adjustPositionSwapAvgPrice: numberOf(data.adjust_position_swap_avg_price),
  };
}

export type CoinMarginedArbitrageRecord = ReturnType<typeof _convertToCMFSAOrderInfo>;
export type ReverseArbitrageRecord = ReturnType<typeof _convertToReverseFSAOrderInfo>;
export type ArbitrageRecord = ReturnType<typeof _convertToFSAOrderInfo>;
