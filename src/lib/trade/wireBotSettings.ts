/** The direction of a futures grid, and the keys of a hedge grid's halves. */
export const GridFuturesTrend = {
  long: 'long',
  short: 'short',
  no_trend: 'no_trend',
} as const;
export type GridFuturesTrend = (typeof GridFuturesTrend)[keyof typeof GridFuturesTrend];

/** The direction of the earlier leveraged and futures grids. */
export const GRID_TREND = {
  long: 'long',
  short: 'short',
} as const;
export type GRID_TREND = (typeof GRID_TREND)[keyof typeof GRID_TREND];

/** Spacing of a grid's price levels. */
export const GRID_TYPE = {
  arithmetic: 'arithmetic',
  geometric: 'geometric',
} as const;
export type GRID_TYPE = (typeof GRID_TYPE)[keyof typeof GRID_TYPE];

/** Source of a futures grid's investment. */
export const GridFuturesInvestmentFrom = {
  FUTURE_GRID_BONUS: 'future_grid_bonus',
} as const;
export type GridFuturesInvestmentFrom = (typeof GridFuturesInvestmentFrom)[keyof typeof GridFuturesInvestmentFrom];

/** Ways to express a stop-loss or take-profit. */
export const GridStopType = {
  price: 'price',
  profit_amount: 'profit_amount',
  profit_ratio: 'profit_ratio',
  price_limit: 'price_limit',
} as const;
export type GridStopType = (typeof GridStopType)[keyof typeof GridStopType];

/** Changes of a grid's position, in its records and in requests. */
export const GridAdjustPositionType = {
  open: 'open',
  addPosition: 'add_position',
  adjustParams: 'adjust_params',
  close: 'close',
} as const;
export type GridAdjustPositionType = (typeof GridAdjustPositionType)[keyof typeof GridAdjustPositionType];

/** What a bot does with its coins when it stops. */
export const BotOrderCloseModel = {
  NOT_SELL: 'NOT_SELL',
  TO_QUOTE: 'TO_QUOTE',
  TO_USDT: 'TO_USDT',
} as const;
export type BotOrderCloseModel = (typeof BotOrderCloseModel)[keyof typeof BotOrderCloseModel];

/** Kinds of price steps of a coin in a martingale bot: `price_scale_type`. */
export const MTGCoinScaleType = {
  percentage: 'percentage',
  fixedNum: 'fixed_num',
  custom: 'custom',
} as const;
export type MTGCoinScaleType = (typeof MTGCoinScaleType)[keyof typeof MTGCoinScaleType];

/** Kinds of price steps (`price_scale_type`) under the names that the creation forms use. */
export const MartingalePriceScaleType = {
  percentage: 'percentage',
  fixed_num: 'fixed_num',
  custom: 'custom',
} as const;
export type MartingalePriceScaleType = (typeof MartingalePriceScaleType)[keyof typeof MartingalePriceScaleType];

export const MartingaleSubType = {
  normal: 'normal',
  smart_trade: 'smart_trade',
} as const;
export type MartingaleSubType = (typeof MartingaleSubType)[keyof typeof MartingaleSubType];

export const SmartTradeType = {
  smart_trade: 'smart_trade',
  smart_trade_buy_only: 'smart_trade_buy_only',
  smart_trade_sell_only: 'smart_trade_sell_only',
} as const;
export type SmartTradeType = (typeof SmartTradeType)[keyof typeof SmartTradeType];

export const SmartRebalanceSubType = {
  double_coins: 'double_coins',
  multi_coins: 'multi_coins',
} as const;
export type SmartRebalanceSubType = (typeof SmartRebalanceSubType)[keyof typeof SmartRebalanceSubType];

/** Events on which a rebalance bot acts: `rebalance_trigger_type`. */
export const SmartRebalanceMode = {
  periodic: 'periodic',
  threshold: 'threshold',
  momentum: 'momentum',
} as const;
export type SmartRebalanceMode = (typeof SmartRebalanceMode)[keyof typeof SmartRebalanceMode];

export const SRMomentumSubtype = {
  momentum_periodic: 'momentum_periodic',
  momentum_threshold: 'momentum_threshold',
} as const;
export type SRMomentumSubtype = (typeof SRMomentumSubtype)[keyof typeof SRMomentumSubtype];

/** Kinds of records of a rebalance bot. */
export const SRRecordType = {
  rebalance: 'rebalance',
  updatePortfolio: 'update_portfolio',
  adjustInvestmentIn: 'adjust_investment_in',
  adjustInvestmentOut: 'adjust_investment_out',
  allocateOut: 'allocate_out',
  allocateOutAdmin: 'allocate_out_admin',
} as const;
export type SRRecordType = (typeof SRRecordType)[keyof typeof SRRecordType];

/** Changes that an arbitrage bot can be making to its position. */
export const FsaTaskType = {
  addPosition: 'add_position',
  reducePosition: 'reduce_position',
  reduceLeverage: 'reduce_leverage',
} as const;
export type FsaTaskType = (typeof FsaTaskType)[keyof typeof FsaTaskType];

/** Steps of an arbitrage bot's change of position. */
export const FsaTaskStatus = {
  adjustPosition: 'adjust_position',
  adjustPosition2: 'adjust_position_2',
  chargeToMargin: 'charge_to_margin',
  transferToSwap: 'transfer_to_swap',
  unlockSpot: 'unlock_spot',
} as const;
export type FsaTaskStatus = (typeof FsaTaskStatus)[keyof typeof FsaTaskStatus];

export const StrategySignalType = {
  long: 'long',
  short: 'short',
  stop_long: 'stop_longing',
  stop_short: 'stop_shorting',
} as const;
export type StrategySignalType = (typeof StrategySignalType)[keyof typeof StrategySignalType];

/** Kinds of money that can be moved into or out of a bot. */
export const TransferType = {
  profit: 'profit',
  investment: 'investment',
  margin: 'margin',
} as const;
export type TransferType = (typeof TransferType)[keyof typeof TransferType];

/** Ways to create a bot from another one: `copy_type`. */
export const OrderFollowType = {
  copy_again: 'copy_again',
  follow: 'follow',
  ai: 'ai',
  moon_bot: 'moon_bot',
  webshare: 'webshare',
  home_rank: 'home_rank',
  migrate_reopen: 'migrate_reopen',
  trial_bot: 'trial_bot',
  copy_trade: 'copy_trade',
} as const;
export type OrderFollowType = (typeof OrderFollowType)[keyof typeof OrderFollowType];

/** Types of bots for which users can save settings. */
export const OrderParamsFavType = {
  martingale: 'martingale',
  smart_martingale: 'smart_martingale',
} as const;
export type OrderParamsFavType = (typeof OrderParamsFavType)[keyof typeof OrderParamsFavType];

/** Tags of a grid's orders that aren't usual buys and sales. */
export const PairedInfoTag = {
  /** Sale of coins that the bot held from the start. */
  INIT_SELL: 'init_sell',
  /** Takes the place of a buy, for coins that the bot had from its start. */
  VIRTUAL_OPEN: 'virtual_open',
  STOP_MARKET_ORDER: 'grid_stop_loss_market_order',
  BALANCE_ORDER: 'grid_balance_order',
} as const;
export type PairedInfoTag = (typeof PairedInfoTag)[keyof typeof PairedInfoTag];
