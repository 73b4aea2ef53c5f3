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

/** What a frame of prices holds a list of. Prices and amounts are decimal texts. */
export interface WireTicker {
  /** Exchange id. */
  e: string;
  /** Full name of the base coin. */
  n: string;
  b: string;
  q: string;
  /** Latest price, and the same for one base coin in US dollars. */
  p: string;
  u: string;
  /** Change of the last 24 hours, and of the day in the asked time zone: fractions. */
  c: string;
  tc: string;
  h: string;
  l: string;
  /** Volume in the base and in the quote coin. */
  v: string;
  w: string;
}
