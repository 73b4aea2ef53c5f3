/** Channels of the market data websocket. */
export const SubscribeEventType = {
  ticker: 'tickers.price',
  selectedTicker: 'selectedTicker',
  orderBook: 'order.book',
  trade: 'trades.history',
  currencyPrice: 'balance.tickers.price',
  markPrice: 'future.markprice',
  kline: 'kline',
  fIndex: 'future.indexes',
  odbGroup: 'order.book.grouped',
  ping: 'ping',
  pong: 'pong',
} as const;
export type SubscribeEventType = (typeof SubscribeEventType)[keyof typeof SubscribeEventType];

/** Lengths of candles, in the words of the candle history and the candle channel. */
export const KLINE_INTERVALS = ['1m', '5m', '15m', '30m', '1h', '4h', '8h', '12h', '1d', '7d', '30d', '1y'] as const;
export type KlineInterval = (typeof KLINE_INTERVALS)[number];
