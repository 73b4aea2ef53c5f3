import type {
  CustomOrderSide,
  CustomOrderType,
  FuturePositionFlag,
  FuturePositionSide,
  FuturesCashflowType,
  TriggerPriceType,
  TriggerType,
} from './wireFutures';

/*
 * What the service of perpetual contracts is asked for. Amounts are decimal texts. Each request may name the account that
 * it is about: the one that people trade with, unless it says "bot".
 */

export interface OfAccount {
  accountType?: 'trader' | 'bot';
}

export interface NewFuturesOrder extends OfAccount {
  symbol: string;
  type: CustomOrderType;
  side: CustomOrderSide;
  position_side: FuturePositionSide;
  /** How much of the coin. */
  amount?: string;
  /** Of orders with a limit. */
  price?: string;
  /** How much of the quote coin, for `market_amt`. */
  spending?: string;
  /** The user has seen what an unusual order does. */
  confirmed_sensitive?: true;
}

/** The same calls take orders for coins. */
export type NewCoinOrder = Omit<NewFuturesOrder, 'position_side'>;

/** An order that is worked off in pieces: for amounts above what one market order may have. */
export interface NewTwapOrder {
  symbol: string;
  type: CustomOrderType;
  side: CustomOrderSide;
  position_side: FuturePositionSide;
  qty: string;
}

export type NewBatchOrder = Required<Pick<NewFuturesOrder, 'price' | 'amount' | 'side' | 'position_side'>>;

/** Limit orders for one contract. */
export interface NewFuturesBatch {
  symbol: string;
  orders: readonly NewBatchOrder[];
  confirmed_sensitive?: true;
}

export interface FuturesOrderName extends OfAccount {
  order_id: string;
  symbol: string;
}

export interface NewTrigger extends OfAccount {
  symbol: string;
  type: CustomOrderType;
  side: CustomOrderSide;
  position_side: FuturePositionSide;
  trigger_type: TriggerType;
  trigger_price?: string;
  trigger_price_type: TriggerPriceType;
  trigger_position_id?: string;
  trigger_order_id?: string;
  trigger_trigger_id?: string;
  /** Two triggers of one position that end together. */
  client_position_pair_id?: string;
  /** Absent when it closes all that is held. */
  amount?: string;
  spending?: string;
  price?: string;
  callback_type?: string;
  callback_value?: string;
  activation_price?: string;
  confirmed_sensitive?: true;
}

/** The service works out from the new price whether the trigger waits above or below it. */
export interface ChangedTrigger extends OfAccount {
  symbol: string;
  trigger_id: string;
  trigger_price?: string;
  trigger_price_type?: TriggerPriceType;
  /** In upper case. */
  order_type?: string;
  qty?: string;
  spending?: string;
  price?: string;
  /** Of a trigger that follows the price. */
  callback_value?: string;
}

export interface TriggerName extends OfAccount {
  triggerId: string;
  symbol: string;
}

interface PageQuery extends OfAccount {
  symbol?: string;
  symbol_type?: 'PERP' | 'SPOT';
  limit?: number;
  page_cursor?: string;
}

export interface TriggerQuery extends PageQuery {
  /** Joined with ",", like the two below. */
  state?: string;
  /** What they belong to: "POSITION", "ORDER", "TRIGGER"; "NORMAL" for those that stand alone. */
  trigger_function?: string;
  trigger_type?: string;
}

export interface FuturesOrderQuery extends PageQuery {
  state?: string;
  order_mode?: string;
  filter?: string;
}

export interface PositionHistoryQuery {
  limit: number;
  symbol?: string;
  start_time?: number;
  end_time?: number;
  position_flag?: FuturePositionFlag;
}

export interface CashflowQuery {
  /** Empty for the first page. */
  page_token: string;
  limit: number;
  cashflow_type?: FuturesCashflowType;
}

/** Moves margin between the account and a position that has its own. */
export interface MarginTransfer {
  /** The same one is carried out once. */
  client_id: string;
  position_id: string;
  symbol: string;
  /** Of the quote coin: below 0 to take some out. */
  amount: string;
}
