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
 * This file has the requests to the service of perpetual contracts. Amounts are decimal texts. Each request may name
 * its account: the one for trading by hand, unless it says "bot".
 */

export interface OfAccount {
  accountType?: 'trader' | 'bot';
}

export interface NewFuturesOrder extends OfAccount {
  symbol: string;
  type: CustomOrderType;
  side: CustomOrderSide;
  position_side: FuturePositionSide;
  /** Amount of the coin. */
  amount?: string;
  /** Price of an order with a limit. */
  price?: string;
  /** Amount of the quote coin, for `market_amt`. */
  spending?: string;
  /** True when the user has confirmed an unusual order. */
  confirmed_sensitive?: true;
}

/** An order for coins, which the same calls take. */
export type NewCoinOrder = Omit<NewFuturesOrder, 'position_side'>;

/** An order that is worked off in pieces, for amounts that are too large for one market order. */
export interface NewTwapOrder {
  symbol: string;
  type: CustomOrderType;
  side: CustomOrderSide;
  position_side: FuturePositionSide;
  qty: string;
}

export type NewBatchOrder = Required<Pick<NewFuturesOrder, 'price' | 'amount' | 'side' | 'position_side'>>;

/** Limit orders for one contract, sent in one call. */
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
  /** Shared by two triggers of one position that end together. */
  client_position_pair_id?: string;
  /** Amount to close; absent for the whole position. */
  amount?: string;
  spending?: string;
  price?: string;
  callback_type?: string;
  callback_value?: string;
  activation_price?: string;
  confirmed_sensitive?: true;
}

/**
 * A change of a trigger. The service works out from the new price whether the trigger waits above or below the market.
 */
export interface ChangedTrigger extends OfAccount {
  symbol: string;
  trigger_id: string;
  trigger_price?: string;
  trigger_price_type?: TriggerPriceType;
  /** `CustomOrderType` in upper case. */
  order_type?: string;
  qty?: string;
  spending?: string;
  price?: string;
  /** Distance by which the price must turn, for a trigger that follows the price. */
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
  /** One or more states, joined with ","; so are `trigger_function` and `trigger_type`. */
  state?: string;
  /** Owner of the triggers: "POSITION", "ORDER" or "TRIGGER"; "NORMAL" for triggers that stand alone. */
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
  /** Id of the transfer: a second one with the same id isn't carried out. */
  client_id: string;
  position_id: string;
  symbol: string;
  /** Amount of the quote coin; below 0 to take margin out. */
  amount: string;
}
