import type {
  CustomOrderSide,
  CustomOrderType,
  FutureMarginType,
  FutureOrderMarginType,
  FutureOrderMode,
  FuturePositionSide,
  FuturesCashflowSubType,
  FuturesCashflowType,
  OrderPositionMode,
  OrderSourceType,
  OrderState,
  OrderStatus,
  TraderAccountRiskState,
  TransferDirect,
  TransferReason,
  TransferStatus,
  TriggerCallBackType,
  TriggerOrderState,
  TriggerOrderStatus,
  TriggerPriceType,
  TriggerType,
} from './wireFutures';

/*
 * This file has the records of the service of perpetual contracts. Numbers are decimal texts, times are milliseconds.
 * Fields that an answer may lack are optional.
 */

export interface WireFuturesMarket {
  /** Such as "BTC.PERP/USDT". */
  symbol: string;
  base: string;
  quote: string;
  /** Such as "BTC_USDT". */
  display_symbol: string;
  tags: readonly string[];
  quote_precision: number;
  base_precision: number;
  spending_precision: number;
  min_qty_limit: string;
  max_qty_limit: string;
  min_qty_market: string;
  max_qty_market: string;
  min_notional: string;
  max_spending: string;
  liquidation_fee_rate: string;
  max_impact_limit: string;
  max_impact_market: string;
}

/**
 * Leverage tiers of a contract: the larger a position, the lower its highest leverage, and the more margin must stay.
 */
export interface WireRiskTable {
  symbol: string;
  rows: WireRiskRow[];
}

export interface WireRiskRow {
  row_num: number;
  max_leverage: string;
  /** Largest value of a position in this tier. */
  notional_limit: string;
  maint_margin_ratio: string;
  /** Taken off the margin that must stay, to make up for the smaller ratios of the tiers below. */
  quick_deduction: string;
}

export interface WireFuturesBalance {
  coin: string;
  free: string;
  debts: string;
  unrealized_pnl: string;
  total_initial_margin: string;
  assets: string;
  transferable: string;
  trial_amount?: string;
}

export interface WireFuturesPosition {
  position_id: string;
  symbol: string;
  position_side: FuturePositionSide;
  /** Signed amount: together with `qty_short` above 0 for a long position, below 0 for a short one. */
  qty_long: string;
  qty_short?: string;
  amount_long?: string;
  amount_short?: string;
  /** Settled loss so far; below 0 for a gain. */
  amount_settle?: string;
  mark_price?: string;
  leverage?: string;
  isolated_mode: FutureOrderMarginType;
  maint_margin: string;
  /** Price at which the exchange closes the position; 0 where no price does that. */
  maint_price: string;
  updated_time?: number;
  /** Margin of a position that has its own. */
  balances?: WireFuturesBalance[];
}

export interface WireQuoteRisk {
  quote: string;
  risk_state: TraderAccountRiskState;
}

export interface WireFuturesAccount {
  risk_state: TraderAccountRiskState;
  balances?: WireFuturesBalance[];
  positions?: WireFuturesPosition[];
  position_mode: OrderPositionMode;
  quote_risks?: WireQuoteRisk[];
}

export interface WireSymbolMode {
  leverage: string;
  isolated_mode: FutureMarginType;
}

export interface WireFuturesOrder {
  id: string;
  symbol: string;
  status: OrderStatus;
  source: OrderSourceType;
  type: CustomOrderType;
  side: CustomOrderSide;
  position_side?: FuturePositionSide;
  /**
   * `amount` and `qty` are both the size of the order, unless an order that only closes was cut to what was left to
   * close.
   */
  amount: string;
  qty: string;
  filled: string;
  price: string;
  /** Average price at which the order filled; `fee` is what that cost. */
  average?: string;
  fee?: string;
  order_mode?: FutureOrderMode;
  timestamp: number;
  info?: { data?: { state?: OrderState } };
  triggers?: WireTrigger[];
}

export interface WireTrigger {
  trigger_id: string;
  trigger_type: TriggerType;
  trigger_price: string;
  trigger_price_type: TriggerPriceType;
  /**
   * Position that the trigger belongs to; `trigger_order_id` and `trigger_trigger_id` name an order or another trigger.
   * An id is absent, or a single character, where there is none.
   */
  trigger_position_id?: string;
  trigger_order_id?: string;
  trigger_trigger_id?: string;
  /** Shared by two triggers of one position that end together. */
  client_position_pair_id?: string;
  created_time: number;
  status: TriggerOrderStatus;
  origin_order_state?: TriggerOrderState;
  /** This and the following fields describe the order that the trigger places. */
  symbol: string;
  type: CustomOrderType;
  side: CustomOrderSide;
  position_side: FuturePositionSide;
  amount?: string;
  spending?: string;
  price?: string;
  callback_type?: TriggerCallBackType;
  callback_value?: string;
  activation_price?: string;
  /** Best price since the trigger began to follow the price. */
  trailing_peak?: string;
}

export interface WireFuturesCashflow {
  id?: string;
  cashflow_type: FuturesCashflowType;
  sub_type?: FuturesCashflowSubType;
  symbol?: string;
  position_id?: string;
  /** Signed amounts. */
  coins?: { coin: string; amount: string }[];
  created_time: number;
}

/** A position that has ended. */
export interface WirePastPosition extends Omit<WireFuturesPosition, 'balances' | 'maint_margin' | 'maint_price'> {
  /** Value that was closed by force; `amount_takeover` is the value that the exchange took over for want of a buyer. */
  amount_liquidated?: string;
  qty_liquidated?: string;
  amount_takeover?: string;
  qty_takeover?: string;
  /**
   * Margin that the position had, for a position with its own margin; `quote_net_input` is what was put in less what
   * was taken out.
   */
  quote_snapshot?: string;
  quote_net_input?: string;
  /** Cashflows of the position, added up by type. */
  summary?: Partial<Record<FuturesCashflowType, { items: { coin: string; amount: string }[] }>>;
  created_time: number;
}

export interface WireCashflowPage {
  cashflows?: WireFuturesCashflow[];
  /** Absent or empty after the last page. */
  page_token?: string;
}

/** A transfer between the spot account and the one for contracts. */
export interface WireFuturesTransfer {
  id?: string;
  coin: string;
  amount: string;
  direct: TransferDirect;
  reason: TransferReason;
  status: TransferStatus;
  timestamp: number;
}

/** Funding fee of a position: below 0 when the user paid it, above 0 when the user received it. */
export interface WireFundingPayment {
  id?: string;
  symbol: string;
  coin: string;
  amount: string;
  funding_rate: string;
  timestamp: number;
}

/** Money that the exchange lends a user to try contracts with, or takes back. */
export interface WireTrialRecord {
  id?: string;
  coin: string;
  /** Signed amount. */
  amount: string;
  create_time: number;
}

export interface WireMarketIndex {
  /** Such as "BTC.PERP/USDT". */
  symbol: string;
  mark_price: string;
}

/** Smallest distance of a stop-loss from the liquidation price, and the distance below which the user is warned. */
export interface WireStopLimits {
  /** Distance for each contract; "DEFAULT" stands for all others. */
  sl_liqui_offset_limit?: Record<string, number>;
  sl_liqui_warning_offset_limit?: Record<string, number>;
}

export interface WireOrderPage extends WireCursorPage {
  orders?: WireFuturesOrder[];
}

export interface WireTriggerPage extends WireCursorPage {
  triggers?: WireTrigger[];
}

/** Page of a list with the name of the next page; "0" or nothing after the last one. */
export interface WireCursorPage {
  next_page_cursor?: string;
}

/** An order that a line on the chart sets off, as the service sends it. */
export interface WireTrendOrder {
  qv_order_id: string;
  status: string;
  base: string;
  quote: string;
  side?: CustomOrderSide;
  amount?: string;
  created_time?: number;
}
