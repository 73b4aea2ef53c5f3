import type { WireAmount } from './wireRecords';

/** A strategy of an expert trader that sends signals. */
export interface WireSignal {
  properties?: unknown;
  [field: string]: unknown;
}

export interface WireSignalAlert {
  /** Milliseconds since the epoch. */
  time: number;
  [field: string]: unknown;
}

/** A limit order that a bot placed for an alert. */
export interface WireAlertOrder {
  qv_order_id: string;
  base: string;
  symbol: string;
  side?: string;
  create_time: number;
  alert_price: WireAmount;
  amount: WireAmount;
  traded_amount?: WireAmount;
  traded_cost?: WireAmount;
  average_price?: WireAmount;
  fee?: WireAmount;
  fee_coin?: string;
  fee_in_quote?: WireAmount;
  trigger_source?: string;
}

/** A round of a bot that follows signals, from its first buy to its last sale. */
export interface WireSmartCopyRound {
  round: number;
  base: string;
  quote: string;
  start_time: number;
  finish_time?: number;
  status: string;
  profit: WireAmount;
  nominal_leverage?: WireAmount;
  alert_orders?: WireAlertOrder[] | null;
}
