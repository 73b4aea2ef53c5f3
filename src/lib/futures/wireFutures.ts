/*
 * This file has the words that the app and the service of perpetual contracts use, also for the bots that trade
 * contracts.
 */

export const CustomOrderSide = { BUY: 'buy', SELL: 'sell' } as const;
export type CustomOrderSide = (typeof CustomOrderSide)[keyof typeof CustomOrderSide];

/**
 * `market_qty` names an amount of the coin, `market_amt` an amount of the quote coin; `close` stands for the whole
 * position.
 */
export const CustomOrderType = {
  LIMIT: 'limit',
  MARKET: 'market',
  MARKET_QTY: 'market_qty',
  IOC: 'ioc',
  FOK: 'fok',
  POST: 'post',
  CLOSE: 'close',
  MARKET_AMT: 'market_amt',
  ATS: 'ats',
  UNKNOWN: 'unknown',
} as const;
export type CustomOrderType = (typeof CustomOrderType)[keyof typeof CustomOrderType];

/** Tabs of an order form. */
export const FuturesOrderTypeUI = { limit: 'limit', market: 'market', trigger: 'trigger' } as const;
export type FuturesOrderTypeUI = (typeof FuturesOrderTypeUI)[keyof typeof FuturesOrderTypeUI];

/** Whether a form opens a position or closes it. */
export const UIOpenCloseMode = { OPEN: 'open', CLOSE: 'close' } as const;
export type UIOpenCloseMode = (typeof UIOpenCloseMode)[keyof typeof UIOpenCloseMode];

export const OrderSourceType = { MANUAL: 'MANUAL', API: 'API', SYSTEM: 'SYSTEM', TRIGGER: 'TRIGGER' } as const;
export type OrderSourceType = (typeof OrderSourceType)[keyof typeof OrderSourceType];

/** State of the order that a trigger places. */
export const TriggerOrderState = {
  WAITING: 'WAITING',
  SUBMITTED: 'SUBMITTED',
  CANCELED: 'CANCELED',
  REJECTED: 'REJECTED',
  TRIGGERED: 'TRIGGERED',
} as const;
export type TriggerOrderState = (typeof TriggerOrderState)[keyof typeof TriggerOrderState];

/** Whether the positions of a contract share the account's margin or have their own. */
export const FutureMarginType = { CROSS: 'CROSS', ISOLATED: 'ISOLATED' } as const;
export type FutureMarginType = (typeof FutureMarginType)[keyof typeof FutureMarginType];

/** Whether a single position shares the account's margin or has its own, and on which side. */
export const FutureOrderMarginType = {
  CROSS: 'CROSS',
  ISOLATED_BOTH: 'ISOLATED_BOTH',
  ISOLATED_LONG: 'ISOLATED_LONG',
  ISOLATED_SHORT: 'ISOLATED_SHORT',
} as const;
export type FutureOrderMarginType = (typeof FutureOrderMarginType)[keyof typeof FutureOrderMarginType];

export const FutureTimeInForce = { GTC: 'GTC', IOC: 'IOC', FOK: 'FOK', GTX: 'GTX' } as const;
export type FutureTimeInForce = (typeof FutureTimeInForce)[keyof typeof FutureTimeInForce];

/** `both` stands for the single position of an account that has one for each contract. */
export const FuturePositionSide = { BOTH: 'both', LONG: 'long', SHORT: 'short' } as const;
export type FuturePositionSide = (typeof FuturePositionSide)[keyof typeof FuturePositionSide];

export const FutureWorkingType = { MARK_PRICE: 'MARK_PRICE', CONTRACT_PRICE: 'CONTRACT_PRICE' } as const;
export type FutureWorkingType = (typeof FutureWorkingType)[keyof typeof FutureWorkingType];

/** Unit of an amount: the coin, its value, or the margin that it takes. */
export const InvestSymbolSide = { base: 'base', quote: 'quote', cost: 'cost' } as const;
export type InvestSymbolSide = (typeof InvestSymbolSide)[keyof typeof InvestSymbolSide];

export const OrderState = {
  SUBMITTED: 'SUBMITTED',
  CONFIRMED: 'CONFIRMED',
  PARTIAL_FILLED: 'PARTIAL_FILLED',
  FILLED: 'FILLED',
  CANCELED: 'CANCELED',
  REJECTED: 'REJECTED',
  PARTIAL_CANCELED: 'PARTIAL_CANCELED',
} as const;
export type OrderState = (typeof OrderState)[keyof typeof OrderState];

export const OrderStatus = { OPEN: 'open', CANCELED: 'canceled', CLOSE: 'closed' } as const;
export type OrderStatus = (typeof OrderStatus)[keyof typeof OrderStatus];

export const QueryOrderStatus = { CLOSED: 'closed', CANCELED: 'canceled' } as const;
export type QueryOrderStatus = (typeof QueryOrderStatus)[keyof typeof QueryOrderStatus];

/** Whether an account has one position for each contract, or a long and a short one beside each other. */
export const OrderPositionMode = { BUYSELL: 'BUYSELL', OPENCLOSE: 'OPENCLOSE' } as const;
export type OrderPositionMode = (typeof OrderPositionMode)[keyof typeof OrderPositionMode];

/** Kind of an order, as orders have it. `QueryOrderMode` has the same words for queries. */
export const FutureOrderMode = {
  NORMAL: 'normal',
  LIQUIDATION: 'liquidation',
  INNERMERGE: 'innermerge',
  CROSSMERGE: 'crossmerge',
  TAKEOVER: 'takeover',
  ALTERNATIVE: 'alternative',
  DELISTING: 'delisting',
} as const;
export type FutureOrderMode = (typeof FutureOrderMode)[keyof typeof FutureOrderMode];

/** `FutureOrderMode` in upper case, for queries. */
export const QueryOrderMode = {
  NORMAL: 'NORMAL',
  LIQUIDATION: 'LIQUIDATION',
  INNERMERGE: 'INNERMERGE',
  CROSSMERGE: 'CROSSMERGE',
  TAKEOVER: 'TAKEOVER',
  ALTERNATIVE: 'ALTERNATIVE',
  DELISTING: 'DELISTING',
} as const;
export type QueryOrderMode = (typeof QueryOrderMode)[keyof typeof QueryOrderMode];

export enum OrderChangedNotifyType {
  complete = 1,
  /** Filled, but made smaller: the order could only close what was left of the position. */
  qtyChangedComplete = 2,
  qtyChangedNotComplete = 3,
  marketBeenIOCComplete = 4,
  marketBeenIOCCancelled = 5,
}

export const FuturesRequestStatus = { Normal: 'Normal', LimitPriceExceed: 'LimitPriceExceed' } as const;
export type FuturesRequestStatus = (typeof FuturesRequestStatus)[keyof typeof FuturesRequestStatus];

export const ContractType = { PERPETUAL: 'PERPETUAL' } as const;
export type ContractType = (typeof ContractType)[keyof typeof ContractType];

export const ContractStatus = { TRADING: 'TRADING', OFFLINE: 'OFFLINE' } as const;
export type ContractStatus = (typeof ContractStatus)[keyof typeof ContractStatus];

export const TraderAccountRiskState = {
  TRADING: 'TRADING',
  HOLDING: 'HOLDING',
  MERGING: 'MERGING',
  LIQUIDATING: 'LIQUIDATING',
  TAKEOVER: 'TAKEOVER',
} as const;
export type TraderAccountRiskState = (typeof TraderAccountRiskState)[keyof typeof TraderAccountRiskState];

/** Way in which a position ended. */
export const FuturePositionFlag = { CLOSED: 'CLOSED', TAKEOVER: 'TAKEOVER', DELISTING: 'DELISTING' } as const;
export type FuturePositionFlag = (typeof FuturePositionFlag)[keyof typeof FuturePositionFlag];

export const FuturesCashflowType = {
  TRANSFER: 'TRANSFER',
  TRADING_FEE: 'TRADING_FEE',
  LIQUIDATION_FEE: 'LIQUIDATION_FEE',
  FUNDING_FEE: 'FUNDING_FEE',
  POSITION_SETTLEMENT: 'POSITION_SETTLEMENT',
  REMEDY: 'REMEDY',
  TRIAL_FUND: 'TRIAL_FUND',
  MARGIN_SWAP: 'MARGIN_SWAP',
} as const;
export type FuturesCashflowType = (typeof FuturesCashflowType)[keyof typeof FuturesCashflowType];

export const FuturesCashflowSubType = {
  ACCOUNT_IN: 'ACCOUNT_IN',
  ACCOUNT_OUT: 'ACCOUNT_OUT',
  STRATEGY_IN: 'STRATEGY_IN',
  STRATEGY_OUT: 'STRATEGY_OUT',
  ISO_MANUAL_IN: 'ISO_MANUAL_IN',
  ISO_MANUAL_OUT: 'ISO_MANUAL_OUT',
  ISO_AUTO_IN: 'ISO_AUTO_IN',
  ISO_AUTO_OUT: 'ISO_AUTO_OUT',
  TRADING: 'TRADING',
  DELISTING: 'DELISTING',
} as const;
export type FuturesCashflowSubType = (typeof FuturesCashflowSubType)[keyof typeof FuturesCashflowSubType];

export const TransferStatus = { COMPLETED: 'COMPLETED', PROCESSING: 'PROCESSING', FAILED: 'FAILED' } as const;
export type TransferStatus = (typeof TransferStatus)[keyof typeof TransferStatus];

export const TransferReason = { USER_MANUAL: 'USER_MANUAL' } as const;
export type TransferReason = (typeof TransferReason)[keyof typeof TransferReason];

export const TransferDirect = { botToTrader: 'bot-trader', traderToBot: 'trader-bot' } as const;
export type TransferDirect = (typeof TransferDirect)[keyof typeof TransferDirect];

export const LineIntervalType = {
  _1m: '1m',
  _5m: '5m',
  _15m: '15m',
  _30m: '30m',
  _1h: '1h',
  _4h: '4h',
  _8h: '8h',
  _12h: '12h',
  _1d: '1d',
  _7d: '7d',
  _30d: '30d',
} as const;
export type LineIntervalType = (typeof LineIntervalType)[keyof typeof LineIntervalType];

/** Contracts whose positions lead the list. */
export const BaseCoinType = { BTC: 'BTC.PERP', ETH: 'ETH.PERP' } as const;
export type BaseCoinType = (typeof BaseCoinType)[keyof typeof BaseCoinType];

/** Condition for a trigger to fire. The last two follow the price and fire once it has turned by a set distance. */
export const TriggerType = {
  GREATER_EQUAL: 'GREATER_EQUAL',
  LESS_EQUAL: 'LESS_EQUAL',
  TRAILING_UP_BACK: 'TRAILING_UP_BACK',
  TRAILING_DOWN_REV: 'TRAILING_DOWN_REV',
} as const;
export type TriggerType = (typeof TriggerType)[keyof typeof TriggerType];

export const TriggerPriceType = { LAST_PRICE: 'LAST_PRICE', MARK_PRICE: 'MARK_PRICE' } as const;
export type TriggerPriceType = (typeof TriggerPriceType)[keyof typeof TriggerPriceType];

/** The three lists of triggers. */
export const TriggerModeUI = { NORMAL: 'NORMAL', TP_SL: 'TP_SL', TRACK_BACK: 'TRACK_BACK' } as const;
export type TriggerModeUI = (typeof TriggerModeUI)[keyof typeof TriggerModeUI];

export const TriggerOrderStatus = { OPEN: 'OPEN', CLOSED: 'CLOSED', CANCELED: 'CANCELED' } as const;
export type TriggerOrderStatus = (typeof TriggerOrderStatus)[keyof typeof TriggerOrderStatus];

export const TrendOrderStatus = {
  prepare: 'prepare',
  waiting: 'waiting',
  running: 'running',
  triggered: 'triggered',
} as const;
export type TrendOrderStatus = (typeof TrendOrderStatus)[keyof typeof TrendOrderStatus];

/** Unit of the distance by which the price must turn: percent, or a difference of prices. */
export const TriggerCallBackType = { CALLBACK_RATE: 'CALLBACK_RATE', CALLBACK_RANGE: 'CALLBACK_RANGE' } as const;
export type TriggerCallBackType = (typeof TriggerCallBackType)[keyof typeof TriggerCallBackType];
