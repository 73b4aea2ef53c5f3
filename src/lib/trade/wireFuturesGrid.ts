import type { BotOrderCloseModel } from './wireBotSettings';
import type { WireAmount, WireTime } from './wireRecords';

/*
 * What the service of bots and the app say to each other about futures grids and hedge grids. Amounts are decimal texts.
 * Before each operation the service is asked what it would lead to: its answer is a check.
 */

/** Kinds of changes: of what is asked for, and in the records of a bot. */
export const AdjustParamsType = {
  invest_in: 'invest_in',
  invest_out: 'invest_out',
  adjust_params: 'adjust_params',
  open: 'open',
  close: 'close',
  pause: 'pause',
  resume: 'resume',
  sell_to_usdt: 'sell_to_usdt',
  share_ratio: 'share_ratio',
  update_leverage: 'update_leverage',
  bonus_back: 'bonus_back',
  bonus_fee: 'bonus_fee',
  open_buy_quote: 'open_buy_quote',
} as const;
export type AdjustParamsType = (typeof AdjustParamsType)[keyof typeof AdjustParamsType];

export const AdjustParamsCheckReason = {
  MARGIN_NOT_ENOUGH: 'MARGIN_NOT_ENOUGH',
  EXCEED_NOTIONAL_LIMIT: 'EXCEED_NOTIONAL_LIMIT',
  /** The least that could be added is more than the most. */
  NO_ADD_POSITION_QUOTA: 'NO_ADD_POSITION_QUOTA',
  LESS_THAN_MIN_INVESTMENT: 'LESS_THAN_MIN_INVESTMENT',
  GREATE_THAN_MAX_INVESTMENT: 'GREATE_THAN_MAX_INVESTMENT',
  LESS_THAN_MIN_INVESTMENT_RECOMMEND: 'LESS_THAN_MIN_INVESTMENT_RECOMMEND',
  PROFIT_LESS_THAN_ZERO: 'PROFIT_LESS_THAN_ZERO',
} as const;
export type AdjustParamsCheckReason = (typeof AdjustParamsCheckReason)[keyof typeof AdjustParamsCheckReason];

export const ReducePositionCheckFailedReason = {
  LOSS_GTE_INVESTMENT: 'LOSS_GTE_INVESTMENT',
  POSITION_TOO_SMALL: 'POSITION_TOO_SMALL',
  REDUCE_TOO_MUCH: 'REDUCE_TOO_MUCH',
} as const;
export type ReducePositionCheckFailedReason =
  (typeof ReducePositionCheckFailedReason)[keyof typeof ReducePositionCheckFailedReason];

export const LeverageSettingCheckReason = {
  INVALID_LEVERAGE: 'INVALID_LEVERAGE',
  DELTA_QUOTE_INVETMENT_TOO_SMALL: 'DELTA_QUOTE_INVETMENT_TOO_SMALL',
  INSUFFICIENT_BALANCE: 'INSUFFICIENT_BALANCE',
} as const;
export type LeverageSettingCheckReason = (typeof LeverageSettingCheckReason)[keyof typeof LeverageSettingCheckReason];

/** Which half of a hedge grid a record is about. */
export const GridHedgeFuturesHedgeType = { long: 'long', short: 'short', hedge: 'hedge' } as const;
export type GridHedgeFuturesHedgeType = (typeof GridHedgeFuturesHedgeType)[keyof typeof GridHedgeFuturesHedgeType];

/** What can be set for a half of a hedge grid. */
export const HedgeGridTrendSLTPSettingType = {
  condition: 'condition',
  stop_loss: 'stop-loss',
  stop_profit: 'stop-profit',
  price_diff_limit: 'price_diff_limit',
  open_price_diff_limit: 'open_price_diff_limit',
  close_price_diff_limit: 'close_price_diff_limit',
} as const;
export type HedgeGridTrendSLTPSettingType =
  (typeof HedgeGridTrendSLTPSettingType)[keyof typeof HedgeGridTrendSLTPSettingType];

export const PauseResumeType = { pause: 'pause', resume: 'resume' } as const;
export type PauseResumeType = (typeof PauseResumeType)[keyof typeof PauseResumeType];

/** The prices at which the exchange would close the position; 0 or nothing where no price does. */
interface LiquidationPrices {
  estimate_liquidation_price_up?: WireAmount;
  estimate_liquidation_price_down?: WireAmount;
}

/** The same as they would be after the operation. */
interface LiquidationPricesAfter {
  estimate_liquidation_price_up_after?: WireAmount;
  estimate_liquidation_price_down_after?: WireAmount;
}

interface WireCheck<Reason = string> {
  /** Whether the operation could be done as things are. */
  check_result: boolean;
  /** Why it couldn't. */
  reason?: Reason;
}

/** What a new futures grid would take. */
export interface WireTradeInfo extends LiquidationPrices {
  min_investment: string;
  max_investment: string;
  estimate_position_occupy_margin: string;
  estimate_order_occupy_margin: string;
  estimate_fee: string;
  estimate_extra_margin: string;
  /** How far the first orders may move the price, as a part of it. */
  slippage?: string;
}

export interface WireAdjustCheck extends WireCheck<AdjustParamsCheckReason>, LiquidationPrices, LiquidationPricesAfter {
  min_investment: string;
  max_investment: string;
  estimate_investment: string;
  estimate_extra_margin: string;
  /** What is given up of the position, and what that brings. */
  estimate_delta_position?: string;
  estimate_delta_profit?: string;
  /** The average open price after the change. */
  estimate_position_open_price_after?: string;
}

export interface WireReduceCheck
  extends WireCheck<ReducePositionCheckFailedReason>,
    LiquidationPrices,
    LiquidationPricesAfter {
  /** In steps of the position. */
  max_reduce_num: number;
  reduce_amount?: string;
  reduce_fee?: string;
  reduce_gridprofit?: string;
  reduce_investment?: string;
  reduce_pnl?: string;
  estimate_delta_position?: string;
  estimate_delta_profit?: string;
}

export interface WireLeverageCheck
  extends WireCheck<LeverageSettingCheckReason>,
    LiquidationPrices,
    LiquidationPricesAfter {
  /** How the investment changes. */
  delta_quote_investment: string;
}

export interface WireMarginCheck extends WireCheck, LiquidationPrices, LiquidationPricesAfter {
  max_amount: string;
}

export interface WireProfitCheck extends WireCheck {
  max_amount: string;
}

export interface WirePauseCheck extends WireCheck, LiquidationPricesAfter {}

/** What a half of a new hedge grid would take. */
export interface WireHedgeHalfInfo {
  min_investment: string;
  max_investment: string;
  estimate_liquidation_price?: string;
  estimate_position_occupy_margin: string;
  estimate_order_occupy_margin: string;
  estimate_fee: string;
}

export interface WireHedgeTradeInfo {
  long?: WireHedgeHalfInfo;
  short?: WireHedgeHalfInfo;
  estimate_extra_margin?: string;
}

/** How the prices of both halves would move. */
export interface WireHedgeCheck extends WireCheck {
  max_amount?: string;
  long_estimate_liquidation_price?: string;
  long_estimate_liquidation_price_after?: string;
  short_estimate_liquidation_price?: string;
  short_estimate_liquidation_price_after?: string;
}

/** A change of a futures grid or a hedge grid, from its opening to its end. Amounts are in the quote coin but for the two in USDT. */
export interface WireAdjustRecord {
  type: AdjustParamsType;
  hedge_type?: GridHedgeFuturesHedgeType;
  create_time: WireTime;
  /** "success", or how else it ended. */
  status: string;
  error?: string;
  /** What moved, in `invest_coin`. */
  invest_amount?: WireAmount;
  invest_coin?: string;
  init_usdt_investment?: WireAmount;
  usdt_invest?: WireAmount;
  /** How the investment changed. */
  quote_investment?: WireAmount;
  extra_margin?: WireAmount;
  /** What was bought, or below zero sold, at the market, and for which price. */
  base_amount?: WireAmount;
  avg_price?: WireAmount;
  /** Where a part of the investment went: "BOT" when it has stayed. */
  invest_out_target?: string;
  old_leverage?: WireAmount;
  new_leverage?: WireAmount;
  /** The range that it had from then on. */
  top?: WireAmount;
  bottom?: WireAmount;
  row?: WireAmount;
  /** Of the two halves of a hedge grid; the amount and price above are those of the long one. */
  long_quote_investment?: WireAmount;
  short_quote_investment?: WireAmount;
  short_base_amount?: WireAmount;
  short_avg_price?: WireAmount;
  /** What of an ended half's money has stayed as margin for the other one. */
  kept_margin?: WireAmount;
  /** What an ended bot gave back. */
  close_sell_model?: BotOrderCloseModel;
}

/** What contracts have brought a bot while it held them, or below zero cost it. */
export interface WireBotIncome {
  income_type: string;
  trend?: string;
  amount: WireAmount;
  coin: string;
  /** Seconds. */
  timestamp: WireTime;
}
