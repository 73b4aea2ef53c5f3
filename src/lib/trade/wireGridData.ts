import type {
  BotOrderCloseModel,
  GRID_TYPE,
  GridFuturesInvestmentFrom,
  GridFuturesTrend,
  GridStopType,
} from './wireBotSettings';
import type { OrderExternalStatus, OrderInnerStatus } from './wireOrderStates';
import type { WireAmount, WireBotState, WireTime } from './wireRecords';

/** Fields that the records of all grid bots have. */
interface WireGridCore extends WireBotState {
  /** Upper price. `bottom` is the lower price. */
  top?: WireAmount;
  bottom?: WireAmount;
  /** Number of price levels. */
  row?: WireAmount;
  /** Amount of the base coin in each of the grid's orders. */
  per_volume?: WireAmount;
  loss_stop?: WireAmount;
  profit_stop?: WireAmount;
  init_price?: WireAmount;
  init_base_amount?: WireAmount;
  init_quote_amount?: WireAmount;
  /** Amount of the base coin that the bot holds now. `quote_amount` is that of the quote coin. */
  base_amount?: WireAmount;
  quote_amount?: WireAmount;
  /** Profit of the completed pairs before fees. */
  grid_profit?: WireAmount;
  exchange_order_pair_count?: WireAmount;
  placed_exchange_order_count?: WireAmount;
  closed_exchange_order_count?: WireAmount;
  closed_price?: WireAmount;
  closed_quote_price?: WireAmount;
  can_retry?: boolean | null;
  last_retry_time?: WireTime;
  /**
   * Price at which the bot starts. `condition_direction` is the side from which the price must reach it: 1 from below,
   * -1 from above.
   */
  condition?: WireAmount;
  condition_direction?: WireAmount;
  trigger_time?: WireTime;
}

/** Data of `grid` and `ig` bots. */
export interface WireFirstGridData extends WireGridCore {
  paired_cost?: WireAmount;
  paired_fee_in_quote?: WireAmount;
  paired_fee_refund_in_quote?: WireAmount;
  /** This field and the next three count only the bot's own pairs of orders. */
  pured_paired_cost?: WireAmount;
  pured_paired_fee_in_quote?: WireAmount;
  pured_paired_fee_refund_in_quote?: WireAmount;
  pured_paired_profit?: WireAmount;
  user_defined_fee_rate?: WireAmount;
  is_auto_stopped?: boolean | null;
  /** This field and the next three: `ig` only. */
  profit?: WireAmount;
  bounds?: WireAmount;
  rate?: WireAmount;
  invest_allocate?: WireAmount;
}

/** Data of all grids after `grid` and `ig`. */
export interface WireGridData extends WireGridCore {
  grid_type?: GRID_TYPE | null;
  trend?: GridFuturesTrend | null;
  /** Coin in which the profit is counted. */
  earn_coin?: string | null;
  leverage?: WireAmount;
  loan_coin?: string | null;
  liquidation_price?: WireAmount;
  /** 1 or -1 while a price can liquidate the bot, else 0. */
  liquidation_direction?: WireAmount;
  open_action?: string | null;
  /** Price when the bot was created. `open_base_amount` is the amount of the base coin bought at its start. */
  open_price?: WireAmount;
  open_init_price?: WireAmount;
  open_base_amount?: WireAmount;
  average_cost?: WireAmount;
  avg_open_price?: WireAmount;
  quote_fee_remain?: WireAmount;
  quote_fee_reserve?: WireAmount;
  base_fee_reserve?: WireAmount;
  total_fee_in_base?: WireAmount;
  paired_fee_in_quote?: WireAmount;
  paired_fee_in_base?: WireAmount;
  profit_withdrawn?: WireAmount;
  trx_24h?: WireAmount;
  convert_into_earn_coin?: boolean | null;
  loss_stop_delay?: WireAmount;
  profit_stop_delay?: WireAmount;
  user_defined_fee_rate?: WireAmount;
  /** This field and the next four: `gridFuture` only. */
  init_margin?: WireAmount;
  locked_margin?: WireAmount;
  future_fee_total?: WireAmount;
  swap_fee_total?: WireAmount;
  realized_profit?: WireAmount;

  /** All fields from here on: only from `gridV3` on. */
  base_need?: WireAmount;
  quote_need?: WireAmount;
  is_trial_fund?: boolean | null;
  pause_price?: WireAmount;
  moving_indicator_type?: string | null;
  moving_indicator_interval?: string | null;
  moving_indicator_param?: string | null;
  moving_trailing_up_param?: WireAmount;

  /** All fields from here on: only from `gridV4` on. */
  profit_auto_reinvest?: boolean | null;
  open_quote_amount?: WireAmount;
  open_base_price?: WireAmount;
  open_quote_price?: WireAmount;
  break_even_without_grid_profit?: WireAmount;
  break_even_with_grid_profit?: WireAmount;
  profit_reinvest?: WireAmount;
  next_auto_reinvest_time?: WireTime;
  close_sell_model?: BotOrderCloseModel | null;
  close_sell_model_profit_stop?: BotOrderCloseModel | null;
  close_sell_model_loss_stop?: BotOrderCloseModel | null;
  base_amount_before_sell?: WireAmount;
  quote_amount_before_sell?: WireAmount;
  base_amount_sell?: WireAmount;
  quote_amount_sell?: WireAmount;
  base_sell_price?: WireAmount;
  quote_sell_price?: WireAmount;
  unlock_usdt_amount?: WireAmount;
  closed_fee?: WireAmount;
  cate_type?: string | null;
  channel?: string | null;
  share_ratio?: WireAmount;
  share_profit?: WireAmount;
  usdt_investment?: WireAmount;
  init_usdt_investment?: WireAmount;
  invest_coin?: string | null;
  nickname?: string | null;
  parameter_hidden?: boolean | null;
  profit_withdrawn_usdt?: WireAmount;
  profit_withdrawn_usdt_u?: WireAmount;
  profit_withdrawn_usdt_s?: WireAmount;

  /** All fields from here on: only `gridV5` and the futures grids. */
  loss_stop_type?: GridStopType | null;
  profit_stop_type?: GridStopType | null;
  /** Largest price change that the first orders may cause; `close_slippage` is that of the last orders. Fractions. */
  slippage?: WireAmount;
  close_slippage?: WireAmount;
}

/** Data of `gridV4Futures` bots. */
export interface WireFuturesGridData extends WireGridData {
  /** Size of the position; negative for a short position. */
  position?: WireAmount;
  position_open_price?: WireAmount;
  margin_balance?: WireAmount;
  extra_margin?: WireAmount;
  quote_investment?: WireAmount;
  unlock_quote_amount?: WireAmount;
  investment_from?: GridFuturesInvestmentFrom | null;
  bonus_fee?: WireAmount;
  bonus_fee_ratio?: WireAmount;
  bonus_back_quote?: WireAmount;
  bonus_back_usdt?: WireAmount;
  locked_order?: boolean | null;
  shared_profit?: WireAmount;
  /** Upper stop-loss price of a grid without a direction. */
  loss_stop_high?: WireAmount;
  open_position_buy_limit?: WireAmount;
  open_position_sell_limit?: WireAmount;
  estimate_liquidation_price_up?: WireAmount;
  estimate_liquidation_price_down?: WireAmount;
  risk_status?: string | null;
  margin_status?: string | null;
}

/** One half of a hedge grid: a complete futures grid that can start and stop by itself. */
export interface WireHedgeHalf extends Omit<WireFuturesGridData, 'status'> {
  status?: OrderExternalStatus | null;
  strategy_status?: OrderInnerStatus | null;
  base?: string | null;
  quote?: string | null;
  create_time?: WireTime;
  close_time?: WireTime;
  exchange_order_paired_count?: WireAmount;
  total_volume?: WireAmount;
  total_fee?: WireAmount;
  total_funding_fee?: WireAmount;
  total_realized_profit?: WireAmount;
  paired_volume?: WireAmount;
  paired_fee?: WireAmount;
  liquidation_triggered?: boolean | null;
  liquidation_fee?: WireAmount;
  stop_loss_enabled?: boolean | null;
  stop_profit_enabled?: boolean | null;
}

/** Data of `gridV4FuturesHedgeGrid` bots. */
export interface WireHedgeGridData extends WireBotState {
  long?: WireHedgeHalf | null;
  short?: WireHedgeHalf | null;
  total_volume?: WireAmount;
  total_fee?: WireAmount;
  total_funding_fee?: WireAmount;
  total_realized_profit?: WireAmount;
  margin_balance?: WireAmount;
  extra_margin?: WireAmount;
  init_quote_investment?: WireAmount;
  base_amount?: WireAmount;
  grid_profit?: WireAmount;
  exchange_order_count?: WireAmount;
  closed_exchange_order_count?: WireAmount;
  placed_exchange_order_count?: WireAmount;
  loss_stop_delay?: WireAmount;
  loss_stop_type?: GridStopType | null;
  loss_stop?: WireAmount;
  profit_stop_delay?: WireAmount;
  profit_stop_type?: GridStopType | null;
  profit_stop?: WireAmount;
  risk_status?: string | null;
  margin_status?: string | null;
}
