import type { BotOrderCloseModel, GridStopType, SRRecordType, TransferType } from './wireBotSettings';
import type { ExchangeOrderSide, ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireBotExchangeOrder, WireBotRecord, WireTime } from './wireRecords';

/** A page of a list. An empty token ends the list. */
export interface WirePage<T> {
  next_page_token?: string | null;
  results?: T[] | null;
}

export interface WireBotCount {
  qv_order_type: ExchangeOrderType;
  num: number;
}

/** A bot with the counts of its exchange orders. The first grids keep the counts inside `qv_order_data`. */
export interface WireBotDetail
  extends WireBotRecord<{ exchange_order_count?: number; closed_exchange_order_count?: number }> {
  exchange_open_orders_count?: number;
  placed_exchange_order_count?: number;
}

/** A price at which a bot starts, stops or changes. */
export interface WireTriggerItem {
  type: string;
  direction?: number;
  price?: WireAmount;
  stop_high_price?: WireAmount;
  stop_type?: GridStopType;
  stop_delay?: number | string;
}

/** A change of a grid's position. */
export interface WirePositionRecord {
  qv_order_id: string;
  type: string;
  create_time: WireTime;
  invest_amount?: WireAmount;
  invest_coin?: string;
  base_amount?: WireAmount;
  quote_amount?: WireAmount;
  avg_price?: WireAmount;
  profit?: WireAmount;
  amount?: WireAmount;
}

export interface WireMovingGridOption {
  moving_indicator_type?: string | null;
  moving_indicator_interval?: string | null;
  moving_indicator_param?: WireAmount;
  moving_trailing_up_param?: WireAmount;
}

/** What a bot does with its coins when it is stopped by hand, by its take-profit and by its stop-loss. */
export interface WireCloseModels {
  close_sell_model?: BotOrderCloseModel;
  close_sell_model_profit_stop?: BotOrderCloseModel;
  close_sell_model_loss_stop?: BotOrderCloseModel;
}

/** A bot that its owner has shared by a link. */
export interface WireSharedBot {
  qv_order_id: string;
  qv_order: WireBotRecord;
  user_info?: { nickname?: string | null };
}

/** Worth of the user's bots in US dollars, by type. */
export type WireBotBalances = Partial<Record<ExchangeOrderType, WireAmount>>;

export interface WireOrderPages extends WirePage<WireBotExchangeOrder> {
  previous_page_token?: string | null;
}

/** Balances of one bot in the spot account. */
export interface WireStrategyBalance {
  strategy_id: string;
  strategy_tag: number;
  balances?: { coin: string; free: WireAmount; frozen: WireAmount }[];
}

export interface WireBotTransfer {
  type: TransferType;
  direction: 'in' | 'out';
  amount: WireAmount;
  coin: string;
  /** Price at which the owner saw how much can be taken out, for a bot that holds contracts. */
  open_price?: string;
}

/**
 * Answer to a request for a transfer. A refusal can come as such an answer too: with the status "error" and a word for
 * the reason.
 */
export interface WireTransferAnswer {
  transfer_id?: string;
  /** The transfer has ended when the status is "success" or "error". */
  status?: string;
  error?: string;
}

export interface WireTransferRecord extends WireBotTransfer {
  transfer_id: string;
  status: string;
  /** Word for the reason, when the status is "error". */
  error?: string;
  create_time: WireTime;
}

/** Profit that can be taken out of a bot now. */
export interface WireReleasableProfit {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  base: string;
  quote: string;
  symbol: string;
  max_amount: WireAmount;
  withdraw_currency: string;
}

/** A bot in the report of the current day, in US dollars. */
export interface WireBotAsset {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  base: string;
  quote: string;
  exchange: string;
  qv_order_data?: {
    qv_order_sub_type?: string;
    user_order_name?: string | null;
    portfolio?: { base: string; is_deleted?: boolean }[] | null;
  } | null;
  investment: WireAmount;
  assets_total_in_usd: WireAmount;
  profit_today: WireAmount;
  total_profit: WireAmount;
}

export interface WireDay {
  bot_assets?: WireBotAsset[] | null;
  init_assets: WireAmount;
  deposit: WireAmount;
  withdraw: WireAmount;
}

export interface WireDayStart {
  spot_init_assets: WireAmount;
  fund_init_assets: WireAmount;
  future_init_assets: WireAmount;
  deposit: WireAmount;
  withdraw: WireAmount;
}

/** Trades with which a bot rebalanced its coins. */
export interface WireRebalanceRecord {
  rebalance_record_id: string;
  create_time: WireTime;
  status: string;
  type: SRRecordType;
  adjust_investment_amount?: WireAmount;
  adjust_investment_nominal_amount?: WireAmount;
  /** The trades; absent when the allocations were close enough and nothing was traded. */
  detail?:
    | {
        rebalance_record_id: string;
        base: string;
        /** Side of the trade, or a word of its own for a coin that was returned to the owner. */
        side: ExchangeOrderSide | typeof SRRecordType.allocateOut;
        amount?: WireAmount;
        average?: WireAmount;
      }[]
    | null;
}

/** Coins of a rebalance bot before its owner changed them. */
export interface WirePortfolioSnapshot {
  snapshot_id: string;
  quote: string;
  current_quote_amount: WireAmount;
  create_time: WireTime;
  portfolio: {
    snapshot_id: string;
    base: string;
    /** A fraction: 0.05 is 5%. */
    percent: WireAmount;
    price: WireAmount;
    current_base_amount: WireAmount;
    is_deleted: boolean;
  }[];
}
