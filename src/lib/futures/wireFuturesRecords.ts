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
 * Records of the service of perpetual contracts. Numbers are decimal texts, times are milliseconds. What may be absent in an
 * answer is marked so.
 */

export interface WireFuturesMarket {
  /** "BTC.PERP/USDT" */
  symbol: string;
  base: string;
  quote: string;
  /** "BTC_USDT" */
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

/** The tiers of a contract: the larger a position, the less it may be levered, and the more margin must stay. */
export interface WireRiskTable {
  symbol: string;
  rows: WireRiskRow[];
}

export interface WireRiskRow {
  row_num: number;
  max_leverage: string;
  /** The most that a position of this tier is worth. */
  notional_limit: string;
  maint_margin_ratio: string;
  /** Makes up for the smaller shares of the tiers below. */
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
  /** Signed: their sum is above 0 for a long, below it for a short position. */
  qty_long: string;
  qty_short?: string;
  amount_long?: string;
  amount_short?: string;
  /** What has been lost so far, below 0 for a gain. */
  amount_settle?: string;
  mark_price?: string;
  leverage?: string;
  isolated_mode: FutureOrderMarginType;
  maint_margin: string;
  /** At which the exchange closes it; 0 where no price does. */
  maint_price: string;
  updated_time?: number;
  /** The margin of a position that has its own. */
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
  /** Both are the order's size, unless an order that only closes was cut to what was left to close. */
  amount: string;
  qty: string;
  filled: string;
  price: string;
  /** What it was filled at, and the fee for that. */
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
  /** What it belongs to. Nothing, or a single character, where it belongs to none. */
  trigger_position_id?: string;
  trigger_order_id?: string;
  trigger_trigger_id?: string;
  /** Two triggers of one position that end together. */
  client_position_pair_id?: string;
  created_time: number;
  status: TriggerOrderStatus;
  origin_order_state?: TriggerOrderState;
  /** Of the order that it places. */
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
  /** The best price since it follows. */
  trailing_peak?: string;
}

export interface WireFuturesCashflow {
  id: string;
  cashflow_type: FuturesCashflowType;
  sub_type?: FuturesCashflowSubType;
  symbol?: string;
  position_id?: string;
  /** Amounts are signed. */
  coins: { coin: string; amount: string }[];
  created_time: number;
}

/** A position that has ended. */
export interface WirePastPosition extends Omit<WireFuturesPosition, 'balances' | 'maint_margin' | 'maint_price'> {
  /** What was closed by force, and what the exchange took over because nobody bought it. */
  amount_liquidated?: string;
  qty_liquidated?: string;
  amount_takeover?: string;
  qty_takeover?: string;
  /** Of a position with its own margin: what there was, and what was put in less what was taken out. */
  quote_snapshot?: string;
  quote_net_input?: string;
  /** Its cashflows, added up by type. */
  summary?: Partial<Record<FuturesCashflowType, { items: { coin: string; amount: string }[] }>>;
  created_time: number;
}

export interface WireCashflowPage {
  cashflows?: WireFuturesCashflow[];
  /** Absent or empty after the last page. */
  page_token?: string;
}

/** Between the spot account and the one for contracts. */
export interface WireFuturesTransfer {
  id: string;
  coin: string;
  amount: string;
  direct: TransferDirect;
  reason: TransferReason;
  status: TransferStatus;
  timestamp: number;
}

/** What a position has paid or, above 0, got for being held. */
export interface WireFundingPayment {
  id: string;
  symbol: string;
  coin: string;
  amount: string;
  funding_rate: string;
  timestamp: number;
}

/** Money that the exchange lends people to try contracts with, and takes back. */
export interface WireTrialRecord {
  id: string;
  coin: string;
  /** Signed. */
  amount: string;
  create_time: number;
}

export interface WireMarketIndex {
  /** "BTC.PERP/USDT" */
  symbol: string;
  mark_price: string;
}

/** How close to the liquidation price a stop-loss may be, and from where on people are warned. */
export interface WireStopLimits {
  /** By contract; "DEFAULT" for all others. */
  sl_liqui_offset_limit?: Record<string, number>;
  sl_liqui_warning_offset_limit?: Record<string, number>;
}

export interface WireOrderPage extends WireCursorPage {
  orders?: WireFuturesOrder[];
}

export interface WireTriggerPage extends WireCursorPage {
  triggers?: WireTrigger[];
}

/** Lists that name their next page; "0" or nothing after the last one. */
export interface WireCursorPage {
  next_page_cursor?: string;
}

/** An order that a line on the chart sets off, and what else the service tells of it. */
export interface WireTrendOrder {
  qv_order_id: string;
  status: string;
  base: string;
  quote: string;
  side?: CustomOrderSide;
  amount?: string;
  created_time?: number;
}
