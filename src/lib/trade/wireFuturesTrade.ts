import type { ExchangeOrderSide } from './wireOrderTypes';
import type { WireAmount, WireBotState, WireTime } from './wireRecords';

/** Ways to express take-profit and stop-loss: as fractions of the invested margin. */
export const FuturesTradeStopMode = { simple_rate: 'simple_rate' } as const;
export type FuturesTradeStopMode = (typeof FuturesTradeStopMode)[keyof typeof FuturesTradeStopMode];

/** Content of `tp_sl`, which is sent as JSON. */
export interface FuturesTradeStops {
  mode: FuturesTradeStopMode;
  /**
   * Take-profit and stop-loss: 0.5 is a profit of half the margin, a loss is negative. Empty or absent where there is
   * none.
   */
  data: { profit_rate?: string; loss_rate?: string };
}

/** A new position, as it is ordered. */
export interface NewFuturesHolding {
  /** Name of the contract, such as "BTC.PERP". */
  base: string;
  leverage: number;
  /** Direction: "buy" earns from a rising price, "sell" from a falling one. */
  side: ExchangeOrderSide;
  mode: 'market';
  /** `FuturesTradeStops` as JSON; empty without take-profit and stop-loss. */
  tp_sl: string;
}

/** A new bot with several positions, which share the margin evenly. */
export interface NewFuturesTrade {
  quote_invest: string;
  portfolio: readonly NewFuturesHolding[];
}

/** Body of POST "/futures_lite/" at the host `tradingBotApiHost`. */
export interface NewSimpleFuture {
  /** Id of the user's trading key. */
  key_id: string;
  quote: string;
  copy_type?: string;
  copy_from?: string;
  qv_order_data: NewFuturesTrade;
}

/** A bot's position in one contract, open or closed. */
export interface WireFuturesHolding {
  base?: string | null;
  leverage?: WireAmount;
  side?: ExchangeOrderSide | null;
  mode?: string | null;
  tp_sl?: string | null;
  /** Contracts that were bought, positive. `qty_short` are those that were sold, negative. */
  qty_long?: WireAmount;
  qty_short?: WireAmount;
  /** Money that was paid for bought contracts, negative. `amount_short` is what the sold ones brought. */
  amount_long?: WireAmount;
  amount_short?: WireAmount;
  /**
   * Result of the parts that are closed. Together with `amount_long` and `amount_short` it makes the cost of the open
   * part.
   */
  amount_settle?: WireAmount;
  /** Price at which the exchange takes over the position. */
  maint_price?: WireAmount;
  takeover_amount?: WireAmount;
  takeover_qty?: WireAmount;
  /**
   * The best price since the position was opened. `hl_reach_ratio` is the profit at that price, as a fraction of the
   * margin.
   */
  hl_reach_price?: WireAmount;
  hl_reach_ratio?: WireAmount;
  position_id?: string | null;
}

/**
 * The `qv_order_data` of bots that hold positions until take-profit or stop-loss: "futures_lite" and
 * "futures_smart_trade".
 */
export interface WireFuturesTradeData extends WireBotState {
  main_loop_status?: string | null;
  open_time?: WireTime;
  close_time?: WireTime;
  quote_invest?: WireAmount;
  transfer_in?: WireAmount;
  transfer_out?: WireAmount;
  /** Balance of the bot in the quote coin, without the gains of open positions. */
  quote_amount?: WireAmount;
  profit?: WireAmount;
  fee?: WireAmount;
  funding_fee?: WireAmount;
  trx_24h?: WireAmount;
  lack_of_margin?: boolean | null;
  portfolio?: WireFuturesHolding[] | null;
}

/** The user's open positions in one contract, added up in the quote coin. */
export interface WireFuturesStat {
  base: string;
  quote: string;
  /** Number of positions. */
  count: number;
  quote_invest: string;
  profit: string;
}

/**
 * Highest total worth of positions in one contract at a leverage, and the part that is still free, in the quote coin.
 */
export interface WireFuturesPositionLimit {
  limit: string;
  remain: string;
}
