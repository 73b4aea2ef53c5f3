import type {
  FsaTaskStatus,
  FsaTaskType,
  MartingaleSubType,
  MTGCoinScaleType,
  SmartRebalanceMode,
  SmartRebalanceSubType,
  SmartTradeType,
} from './wireBotSettings';
import type { ExchangeOrderSide } from './wireOrderTypes';
import type { WireAmount, WireBotState, WireTime } from './wireRecords';

/** Data of a `stopLimit` bot. */
export interface WireStopLimitData extends WireBotState {
  side?: ExchangeOrderSide | null;
  /** Trigger price. `limit` is the price of the order that is placed then. */
  stop?: WireAmount;
  limit?: WireAmount;
  amount?: WireAmount;
  filled_amount?: WireAmount;
  filled_value?: WireAmount;
}

/** Data of a `trailingStop` bot. */
export interface WireTrailingStopData extends WireBotState {
  trigger?: WireAmount;
  /** Price of the buy before the sale; "0" when the order only sells. */
  buy?: WireAmount;
  amount?: WireAmount;
  buy_amount?: WireAmount;
  average_buy_price?: WireAmount;
  /** A fraction: 0.05 is 5%. */
  trailing_percentage?: WireAmount;
  trailing_stop_profit?: WireAmount;
  loss_stop?: WireAmount;
}

/** Data of an `SL_Pro` bot. */
export interface WireStopLimitProData extends WireBotState {
  side?: ExchangeOrderSide | null;
  condition?: WireAmount;
  condition_direction?: WireAmount;
  price?: WireAmount;
  amount?: WireAmount;
  filled_amount?: WireAmount;
  filled_value?: WireAmount;
  trigger_time?: WireTime;
}

/** Data of a `smartTrade` bot. */
export interface WireSmartTradeData extends WireBotState {
  smart_type?: SmartTradeType | null;
  buy?: WireAmount;
  /** Amount of the base coin. For a trade that only buys, the amount of the quote coin to spend. */
  amount?: WireAmount;
  trigger?: WireAmount;
  trailing_percentage?: WireAmount;
  trailing_buy_percent?: WireAmount;
  loss_stop?: WireAmount;
  buy_amount_filled?: WireAmount;
  buy_cost?: WireAmount;
  sell_price?: WireAmount;
  /** Price of the pair when the trade ended, whether its coins were sold or not. */
  closed_price?: WireAmount;
  total_invest?: WireAmount;
  /** Time at which the trigger price was reached. */
  trigger_time?: WireTime;
}

/** Data of `twap` and `aip` bots. The time of the last trade is in seconds. */
export interface WireSlicedOrderData extends WireBotState {
  /** Seconds between two trades. */
  interval?: WireAmount;
  traded?: WireAmount;
  traded_count?: WireAmount;
  investment?: WireAmount;
  /** Fees of all trades, in the quote coin. */
  total_fee?: WireAmount;
  last_invest_time?: WireTime;
  can_retry?: boolean | null;
  /** This field and the next two: `twap` only. */
  side?: ExchangeOrderSide | null;
  total_times?: WireAmount;
  total_volume?: WireAmount;
  /** Amount of each buy; `aip` only. */
  per_volume?: WireAmount;
}

interface WireReducible {
  /** Highest investment ever: a part may have been taken out since. */
  highest_investment?: WireAmount;
  /** Profit or loss on money that was taken out. */
  profit_withdrawn?: WireAmount;
}

/** Data of `cm_fsa`, `reverse_fsa` and `fsa` bots. */
export interface WireArbitrageData extends WireBotState, Pick<WireReducible, 'highest_investment'> {
  investment?: WireAmount;
  swap_exchange?: string | null;
  swap_base?: string | null;
  swap_quote?: string | null;
  price_diff_limit?: WireAmount;
  /** Price gap at which the bot closes positions, sent with the opposite sign. */
  close_price_diff_limit?: WireAmount;
  spot_open_price?: WireAmount;
  swap_open_price?: WireAmount;
  /**
   * Amount of the base coin that the bot holds; `swap_position` is the amount in its contract. Negative for short
   * positions.
   */
  spot_position?: WireAmount;
  swap_position?: WireAmount;
  spot_fee?: WireAmount;
  swap_fee?: WireAmount;
  total_funding_fee?: WireAmount;
  funding_fee_times?: WireAmount;
  adl_realized_pnl?: WireAmount;
  swap_init_margin?: WireAmount;
  init_price?: WireAmount;
  closed_price?: WireAmount;
  /** Average funding income of one funding period over the last day, converted to the current investment. */
  average_1day?: WireAmount;
  average_7days?: WireAmount;
  average_30days?: WireAmount;
  /** Average funding income of one funding period since the start, converted to the current investment. */
  average_always?: WireAmount;
  current_task_progress?: WireAmount;
  current_task_progress_total?: WireAmount;
  auto_settlement?: boolean | null;
  realized_funding_fee?: WireAmount;
  realized_funding_fee_value?: WireAmount;
  total_withdrawn_funding_fee?: WireAmount;
  settlement_coin?: string | null;
  spot_realized_pnl?: WireAmount;
  swap_realized_pnl?: WireAmount;
  /** All fields from here on: `fsa` only. */
  leverage?: WireAmount;
  liquidation_price?: WireAmount;
  auto_close_price?: WireAmount;
  /** Realized arbitrage profit. */
  grid_profit?: WireAmount;
  insurance_fee?: WireAmount;
  insurance_deduct_total?: WireAmount;
  strategy_deduct_total?: WireAmount;
  current_task?: FsaTaskType | null;
  current_task_status?: FsaTaskStatus | null;
  adjust_assets_direction?: 'in' | 'out' | null;
  adjust_position_direction?: 'open' | 'close' | null;
  opening_position?: boolean | null;
  adding_position?: boolean | null;
  reducing_position?: boolean | null;
  adjust_position_target?: WireAmount;
  adjust_position_spot_adjusted_amount?: WireAmount;
  adjust_position_spot_avg_price?: WireAmount;
  adjust_position_swap_adjusted_amount?: WireAmount;
  adjust_position_swap_avg_price?: WireAmount;
}

interface WirePortfolioCoin {
  qv_order_id?: string | null;
  base?: string | null;
  closed_price?: WireAmount;
  closed_base_amount?: WireAmount;
  current_base_amount?: WireAmount;
  condition?: WireAmount;
  condition_direction?: WireAmount;
  trigger_time?: WireTime;
  is_deleted?: boolean | null;
}

interface WirePortfolioBot<Coin> extends WireBotState {
  portfolio?: Coin[] | null;
  quote_total_investment?: WireAmount;
  current_quote_amount?: WireAmount;
  closed_quote_amount?: WireAmount;
  convert_into_earn_coin?: boolean | null;
}

export interface WireRebalanceCoin extends WirePortfolioCoin {
  percent?: WireAmount;
  open_price?: WireAmount;
  init_price?: WireAmount;
  init_base_amount?: WireAmount;
}

/** Data of `SR` bots, which rebalance a portfolio. */
export interface WireRebalanceData extends WirePortfolioBot<WireRebalanceCoin>, WireReducible {
  qv_order_sub_type?: SmartRebalanceSubType | null;
  init_quote_amount?: WireAmount;
  rebalance_record_count?: WireAmount;
  profit?: WireAmount;
  next_rebalance_time?: WireTime;
  /** Time between two rebalances, in seconds. */
  rebalance_interval?: WireAmount;
  user_order_name?: string | null;
  rebalance_enabled?: boolean | null;
  rebalance_trigger_type?: SmartRebalanceMode | null;
  /**
   * Seconds between two rebalances, the fraction by which allocations may drift, or JSON for momentum, by
   * `rebalance_trigger_type`.
   */
  rebalance_param?: string | null;
  profit_stop_percentage?: WireAmount;
  loss_stop_percentage?: WireAmount;
}

export interface WireMartingaleCoin extends WirePortfolioCoin {
  safety_orders?: WireAmount;
  max_active_safety_orders?: WireAmount;
  price_scale_type?: MTGCoinScaleType | null;
  /**
   * Price step between two buys, by `price_scale_type`: a fraction, an amount in the quote coin, or all steps as JSON.
   */
  price_scale_param?: WireAmount;
  take_profit_ratio?: WireAmount;
  volume_scale?: WireAmount;
  stop_scaling_price?: WireAmount;
  stop_scaling_price_bottom?: WireAmount;
  take_profit_trailing_percentage?: WireAmount;
  price_scale_trailing_percentage?: WireAmount;
  signal_type?: string | null;
  /** Settings of the start signal as JSON. */
  signal_param?: string | null;
  round_count?: WireAmount;
  current_round?: WireAmount;
  current_round_sell_price?: WireAmount;
}

/** Data of `martingale` bots. */
export interface WireMartingaleData extends WirePortfolioBot<WireMartingaleCoin>, WireReducible {
  sub_order_type?: MartingaleSubType | null;
  profit?: WireAmount;
  round_count?: WireAmount;
  current_round?: WireAmount;
  current_round_base?: string | null;
  current_round_sell_price?: WireAmount;
  round_count_24h?: WireAmount;
  stop_profit_percentage?: WireAmount;
  stop_loss_percentage?: WireAmount;
  unrealized_stop_loss_percentage?: WireAmount;
  is_multi?: boolean | null;
  required_investment?: WireAmount;
  max_active_coins?: WireAmount;
}

export interface WireSmartCopyCoin extends WirePortfolioCoin {
  init_price?: WireAmount;
  profit?: WireAmount;
  round_count?: WireAmount;
  current_round?: WireAmount;
  percent?: WireAmount;
  signal_type?: string | null;
  signal_param?: string | null;
  shared_amount?: WireAmount;
  expired_at?: WireTime;
  /** All fields from here on: futures bots only. */
  leverage?: WireAmount;
  funding_fee?: WireAmount;
  qty_long?: WireAmount;
  qty_short?: WireAmount;
  /**
   * Money paid for positions, in the quote coin. The negative sum of this field and the next two, divided by the
   * quantity, is the average open price.
   */
  amount_long?: WireAmount;
  amount_short?: WireAmount;
  amount_settle?: WireAmount;
  trade_base?: string | null;
  maint_price?: WireAmount;
  profit_round_count?: WireAmount;
  profit_positive?: WireAmount;
  profit_stop_ratio?: WireAmount;
  loss_stop_ratio?: WireAmount;
}

/** Data of `SC` bots, which follow an expert's signal. */
export interface WireSmartCopyData extends WirePortfolioBot<WireSmartCopyCoin> {
  /** Picture of the expert whose signal the bot follows. */
  kol_image?: string | null;
  kol_name?: string | null;
  kol_signal_id?: string | null;
  signal_name?: string | null;
  signal_description?: string | null;
  quote_original_investment?: WireAmount;
  profit?: WireAmount;
  closed_quote_price?: WireAmount;
  market?: string | null;
  share_ratio?: WireAmount;
  shared_profit?: WireAmount;
  closed_shared_quote?: WireAmount;
  trade_type?: 'spot' | 'futures' | null;
  cate_type?: string | null;
  funding_fee?: WireAmount;
  copy_type?: string | null;
  copy_from?: string | null;
  lack_of_margin?: boolean | null;
  compound?: boolean | null;
}

export interface WireDcaCoin extends WirePortfolioCoin {
  /** Seconds between two buys. */
  interval?: WireAmount;
  order_count?: WireAmount;
  per_volume?: WireAmount;
  init_price?: WireAmount;
  total_fee_in_base?: WireAmount;
  total_fee_in_quote?: WireAmount;
  staking_amount?: WireAmount;
  staking_profit?: WireAmount;
  raw_base_amount?: WireAmount;
  average_price?: WireAmount;
  status?: string | null;
  last_trade_time?: WireTime;
  first_trade_time?: WireTime;
  price_limit?: WireAmount;
}

/** Data of `enhanced_aip` bots, the current recurring buys. */
export interface WireDcaData extends WirePortfolioBot<WireDcaCoin> {
  side?: ExchangeOrderSide | null;
  enable_staking?: boolean | null;
  init_quote_price?: WireAmount;
  closed_quote_price?: WireAmount;
  staking_apr?: WireAmount;
  trigger_time?: WireTime;
  /** Share of a copy's gains that goes to the owner of the original bot. */
  share_ratio?: WireAmount;
}

/** Data of `bitfinex_certificate` records, a lending product. */
export interface WireCertificateData extends WireBotState {
  side?: ExchangeOrderSide | null;
  product_id?: string | null;
  enable_recur?: boolean | null;
  init_amount?: WireAmount;
  effective_duration?: WireAmount;
  lock_days?: WireAmount;
  settlement_time_of_day?: WireAmount;
  external_id?: string | null;
  issue_profit_count?: WireAmount;
  issue_profit_amount?: WireAmount;
  round?: WireAmount;
  effective_time?: WireTime;
  maturity_time?: WireTime;
  current_apy?: WireAmount;
  next_issue_profit_timestamp?: WireTime;
  next_recur_timestamp?: WireTime;
  default_enable_recur?: boolean | null;
  qv_order_seq?: WireAmount;
  profit_delta?: WireAmount;
}
