import type { BotOrderCloseModel } from './wireBotSettings';
import type { WireAmount, WireTime } from './wireRecords';

/*
 * Requests and answers of the bot service for futures grids and hedge grids. Amounts are decimal texts. Before each
 * operation the app asks the service for its effects: such an answer is called a check.
 */

/** Kinds of changes to a futures grid or hedge grid, in requests and in the bot's records. */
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
  /** Nothing can be added: the lowest possible amount is above the highest. */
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

/** The half of a hedge grid that a record is about, or both ("hedge"). */
export const GridHedgeFuturesHedgeType = { long: 'long', short: 'short', hedge: 'hedge' } as const;
export type GridHedgeFuturesHedgeType = (typeof GridHedgeFuturesHedgeType)[keyof typeof GridHedgeFuturesHedgeType];

/** Settings that each half of a hedge grid has. */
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

/**
 * Prices at which the exchange would liquidate the position: above and below the current price. 0 or nothing where
 * there is none.
 */
interface LiquidationPrices {
  estimate_liquidation_price_up?: WireAmount;
  estimate_liquidation_price_down?: WireAmount;
}

/** Liquidation prices as they would be after the operation. */
interface LiquidationPricesAfter {
  estimate_liquidation_price_up_after?: WireAmount;
  estimate_liquidation_price_down_after?: WireAmount;
}

interface WireCheck<Reason = string> {
  /** Whether the operation is possible right now. */
  check_result: boolean;
  /** Reason for which the operation isn't possible. */
  reason?: Reason;
}

/** Needs and effects of a new futures grid: its least investment, margin and fees. */
export interface WireTradeInfo extends LiquidationPrices {
  min_investment: string;
  max_investment: string;
  estimate_position_occupy_margin: string;
  estimate_order_occupy_margin: string;
  estimate_fee: string;
  estimate_extra_margin: string;
  /** Largest price change that the first orders may cause, as a fraction. */
  slippage?: string;
}

export interface WireAdjustCheck extends WireCheck<AdjustParamsCheckReason>, LiquidationPrices, LiquidationPricesAfter {
  min_investment: string;
  max_investment: string;
  estimate_investment: string;
  estimate_extra_margin: string;
  /** Part of the position that the change would close. `estimate_delta_profit` is the profit from closing that part. */
  estimate_delta_position?: string;
  estimate_delta_profit?: string;
  /** Average open price of the position after the change. */
  estimate_position_open_price_after?: string;
}

export interface WireReduceCheck
  extends WireCheck<ReducePositionCheckFailedReason>,
    LiquidationPrices,
    LiquidationPricesAfter {
  /** Largest number of steps by which the position can be reduced. */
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
  /** Change of the investment. */
  delta_quote_investment: string;
}

export interface WireMarginCheck extends WireCheck, LiquidationPrices, LiquidationPricesAfter {
  max_amount: string;
}

export interface WireProfitCheck extends WireCheck {
  max_amount: string;
}

export interface WirePauseCheck extends WireCheck, LiquidationPricesAfter {}

/** Needs and effects of one half of a new hedge grid: its least investment, margin and fees. */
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

/** Liquidation prices of both halves of a hedge grid, before and after an operation. */
export interface WireHedgeCheck extends WireCheck {
  max_amount?: string;
  long_estimate_liquidation_price?: string;
  long_estimate_liquidation_price_after?: string;
  short_estimate_liquidation_price?: string;
  short_estimate_liquidation_price_after?: string;
}

/**
 * A change of a futures grid or hedge grid; its start and its end are recorded as changes, too. Amounts are in the
 * quote coin, except for the two in USDT.
 */
export interface WireAdjustRecord {
  type: AdjustParamsType;
  hedge_type?: GridHedgeFuturesHedgeType;
  create_time: WireTime;
  /** "success", or another word for a change that failed. */
  status: string;
  error?: string;
  /** Amount that was moved, in `invest_coin`. */
  invest_amount?: WireAmount;
  invest_coin?: string;
  init_usdt_investment?: WireAmount;
  usdt_invest?: WireAmount;
  /** Change of the investment. */
  quote_investment?: WireAmount;
  extra_margin?: WireAmount;
  /** Amount of the base coin that was bought at the market; negative when it was sold. `avg_price` is its price. */
  base_amount?: WireAmount;
  avg_price?: WireAmount;
  /** Place to which a part of the investment was moved: "BOT" when it stayed in the bot. */
  invest_out_target?: string;
  old_leverage?: WireAmount;
  new_leverage?: WireAmount;
  /** Upper price after the change. `bottom` is the lower price and `row` the number of prices. */
  top?: WireAmount;
  bottom?: WireAmount;
  row?: WireAmount;
  /**
   * This field and the next three: changes of a hedge grid's two halves. `base_amount` and `avg_price` are then those
   * of the long half.
   */
  long_quote_investment?: WireAmount;
  short_quote_investment?: WireAmount;
  short_base_amount?: WireAmount;
  short_avg_price?: WireAmount;
  /** Money of a stopped half that stayed as margin for the other half. */
  kept_margin?: WireAmount;
  /** What a stopped bot returned: its coins, or money from their sale. */
  close_sell_model?: BotOrderCloseModel;
}

/** Income from contracts that a bot held; negative for a cost. */
export interface WireBotIncome {
  income_type: string;
  trend?: string;
  amount: WireAmount;
  coin: string;
  /** Time of the payment, in seconds since the epoch. */
  timestamp: WireTime;
}
