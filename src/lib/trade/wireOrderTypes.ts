/**
 * Types of orders and bots in the server's words: a bot's `qv_order_type`, an exchange order's `type`, and a part of
 * the paths of bot services.
 */
export const ExchangeOrderType = {
  limit: 'limit',
  market: 'market',
  stopLimit: 'stop_limit',
  trailingStop: 'trailing_stop',
  trailingBuy: 'trailing_buy',
  trailingSell: 'trailing_sell',
  grid: 'grid',
  gridPro: 'grid_pro',
  gridClassic: 'grid_classic',
  gridShort: 'short_grid',
  gridLoan: 'loan_grid',
  gridLeverage: 'leverage_grid',
  gridLeverageShort: 'short_leverage_grid',
  gridFuture: 'future_grid',
  gridV3: 'grid_v3',
  gridV4: 'grid_v4',
  gridV5: 'grid_v5',
  gridV4Futures: 'future_grid_v4',
  gridV4FuturesHedgeGrid: 'future_hedge_grid',
  ig: 'ig',
  aip: 'aip',
  twap: 'twap',
  enhanced_aip: 'enhanced_aip',
  SL_Pro: 'stop_limit_pro',
  smartTrade: 'smart_trade',
  futures_smart_trade: 'futures_smart_trade',
  /**
   * Bots with one position, its take-profit and its stop-loss. They have lists and calls of their own, and are in no
   * list of bots.
   */
  futures_lite: 'futures_lite',
  fsa: 'fsa',
  cm_fsa: 'cm_fsa',
  reverse_fsa: 'reverse_fsa',
  SR: 'smart_rebalance',
  martingale: 'martingale',
  SC: 'smart_copy',
  copy_bot: 'copy_bot',
  order_group: 'order_group',
  bitfinex_certificate: 'bitfinex_certificate',
  dual_auto: 'dual_auto',
} as const;
export type ExchangeOrderType = (typeof ExchangeOrderType)[keyof typeof ExchangeOrderType];

/** Older names of the first order types, which some code still uses. */
export const OrderTypeDesc = {
  GRID: ExchangeOrderType.grid,
  IG: ExchangeOrderType.ig,
  AIP: ExchangeOrderType.aip,
  TWAP: ExchangeOrderType.twap,
  STOP_LIMIT: ExchangeOrderType.stopLimit,
  TRAILING_STOP_LIMIT: ExchangeOrderType.trailingStop,
  GRID_PRO: ExchangeOrderType.gridPro,
  GRID_CLASSIC: ExchangeOrderType.gridClassic,
  GRID_SHORT: ExchangeOrderType.gridShort,
  GRID_LOAN: ExchangeOrderType.gridLoan,
  GRID_LEVERAGE: ExchangeOrderType.gridLeverage,
  GRID_LEVERAGE_SHORT: ExchangeOrderType.gridLeverageShort,
} as const;
export type OrderTypeDesc = (typeof OrderTypeDesc)[keyof typeof OrderTypeDesc];

export const ExchangeOrderSide = { buy: 'buy', sell: 'sell' } as const;
export type ExchangeOrderSide = (typeof ExchangeOrderSide)[keyof typeof ExchangeOrderSide];
