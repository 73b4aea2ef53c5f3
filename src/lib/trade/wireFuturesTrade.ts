import type { ExchangeOrderSide } from './wireOrderTypes';
import type { WireAmount, WireBotState, WireTime } from './wireRecords';

/** How stops are given: as fractions of the invested margin. */
export const FuturesTradeStopMode = { simple_rate: 'simple_rate' } as const;
export type FuturesTradeStopMode = (typeof FuturesTradeStopMode)[keyof typeof FuturesTradeStopMode];

/** What `tp_sl` holds as JSON text. */
export interface FuturesTradeStops {
  mode: FuturesTradeStopMode;
  /** 0.5 is a profit of half the margin; a loss is below 0. Empty or absent where there is no such stop. */
  data: { profit_rate?: string; loss_rate?: string };
}

/** A position as it is asked for. */
export interface NewFuturesHolding {
  /** "BTC.PERP" */
  base: string;
  leverage: number;
  /** To buy is to bet on a rising price. */
  side: ExchangeOrderSide;
  mode: 'market';
  /** `FuturesTradeStops` as JSON text; empty without stops. */
  tp_sl: string;
}

/** The margin is shared evenly by the positions. */
export interface NewFuturesTrade {
  quote_invest: string;
  portfolio: readonly NewFuturesHolding[];
}

/** POST `tradingBotApiHost` "/futures_lite/" */
export interface NewSimpleFuture {
  /** Of the user's trading key. */
  key_id: string;
  quote: string;
  copy_type?: string;
  copy_from?: string;
  qv_order_data: NewFuturesTrade;
}

/** What a bot holds of one contract, or has held. */
export interface WireFuturesHolding {
  base?: string | null;
  leverage?: WireAmount;
  side?: ExchangeOrderSide | null;
  mode?: string | null;
  tp_sl?: string | null;
  /** All that was bought, above 0, and all that was sold, below 0. */
  qty_long?: WireAmount;
  qty_short?: WireAmount;
  /** What was paid for it, below 0, and got for it. */
  amount_long?: WireAmount;
  amount_short?: WireAmount;
  /** What closed parts have brought: with it the amounts are what the rest has cost. */
  amount_settle?: WireAmount;
  /** Where the exchange takes it over. */
  maint_price?: WireAmount;
  takeover_amount?: WireAmount;
  takeover_qty?: WireAmount;
  /** The best price that it has seen, and the profit then, as a fraction of its margin. */
  hl_reach_price?: WireAmount;
  hl_reach_ratio?: WireAmount;
  position_id?: string | null;
}

/** The `qv_order_data` of bots that hold positions until a stop: "futures_lite" and "futures_smart_trade". */
export interface WireFuturesTradeData extends WireBotState {
  main_loop_status?: string | null;
  open_time?: WireTime;
  close_time?: WireTime;
  quote_invest?: WireAmount;
  transfer_in?: WireAmount;
  transfer_out?: WireAmount;
  /** What it has of the quote coin, without what open positions have gained. */
  quote_amount?: WireAmount;
  profit?: WireAmount;
  fee?: WireAmount;
  funding_fee?: WireAmount;
  trx_24h?: WireAmount;
  lack_of_margin?: boolean | null;
  portfolio?: WireFuturesHolding[] | null;
}

/** What a user has open of one contract, in the quote coin. */
export interface WireFuturesStat {
  base: string;
  quote: string;
  /** Of positions. */
  count: number;
  quote_invest: string;
  profit: string;
}

/** What positions of one contract may be worth together with a leverage, and what of that is left, in the quote coin. */
export interface WireFuturesPositionLimit {
  limit: string;
  remain: string;
}
