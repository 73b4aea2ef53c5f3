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

/** Lengths of candles, in the words of the services for old and current candles. */
export const KLINE_INTERVALS = ['1m', '5m', '15m', '30m', '1h', '4h', '8h', '12h', '1d', '7d', '30d', '1y'] as const;
export type KlineInterval = (typeof KLINE_INTERVALS)[number];

/** An entry in a message with prices. Prices and amounts are decimal texts. */
export interface WireTicker {
  /** Id of the exchange. */
  e: string;
  /** Full name of the base coin. */
  n: string;
  b: string;
  q: string;
  /** Latest price in the quote coin. `u` is the price in US dollars. */
  p: string;
  u: string;
  /**
   * Price change of the last 24 hours. `tc` is the change since the day began in the requested time zone. Both are
   * fractions.
   */
  c: string;
  tc: string;
  h: string;
  l: string;
  /** Volume in the base coin. `w` is the volume in the quote coin. */
  v: string;
  w: string;
}
