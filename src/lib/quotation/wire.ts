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

/** Prices and amounts are decimal texts. A pushed frame holds a list of one of these. */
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

export interface WireOrderBook {
  e: string;
  b: string;
  q: string;
  /** Price step and number of levels as subscribed; no step is the market's own one. */
  p?: string;
  l: number | string;
  /** Bids and asks, best first. */
  d: [price: string, quantity: string][];
  a: [price: string, quantity: string][];
}

export interface WireTrade {
  b: string;
  q: string;
  d: 'buy' | 'sell';
  /** Milliseconds since the epoch. */
  t: number;
  p: string;
  a: string;
}

export interface WireKline {
  e: string;
  b: string;
  q: string;
  i: KlineInterval;
  /** Start, in seconds since the epoch. */
  t: number;
  o: string;
  h: string;
  l: string;
  c: string;
  v: string;
}

export interface WireMarkPrice {
  e: string;
  b: string;
  q: string;
  p: string;
  i: string;
  /** Funding rate. */
  r: string;
}

export interface WireFuturesIndex {
  b: string;
  q: string;
  ip?: string;
  mp?: string;
  im?: string;
  nfr?: string;
  /** Milliseconds since the epoch. */
  nft?: number;
  t?: number;
}

export interface WireRange {
  min: number | null;
  max: number | null;
}

/** One entry of the list of spot markets. */
export interface WireSpotMarket {
  /** "BTC/USDT" */
  symbol: string;
  base: string;
  quote: string;
  display_name: string;
  active?: boolean;
  tags?: string[];
  /** Decimals. */
  precision?: { price?: number; amount?: number; cost?: number };
  limits?: { amount: WireRange; price: WireRange; cost?: WireRange; spending?: WireRange; dumping?: WireRange };
}

type WireNumber = number | string;

/** One entry of the list of perpetual futures of the futures account. */
export interface WireFuturesMarket {
  /** "BTC.PERP/USDT" */
  symbol: string;
  base: string;
  quote: string;
  /** "BTC_USDT" */
  display_symbol: string;
  active?: boolean;
  tags?: string[];
  /** Decimals. */
  quote_precision: number;
  base_precision: number;
  spending_precision: number;
  min_qty_limit?: WireNumber;
  max_qty_limit?: WireNumber;
  min_notional?: WireNumber;
  max_spending?: WireNumber;
  min_qty_market?: WireNumber;
  max_qty_market?: WireNumber;
  max_impact_limit?: WireNumber;
  max_impact_market?: WireNumber;
}

type WireLimits = Partial<
  Record<'amount' | 'price' | 'cost' | 'spending' | 'dumping', { min?: WireNumber | null; max?: WireNumber | null }>
>;

/** One entry of the list of perpetual swaps that arbitrage bots use. */
export interface WireSwapMarket {
  /** "BTC.SWAP/USDT" */
  symbol: string;
  base: string;
  quote: string;
  active?: boolean;
  precision?: { price?: WireNumber; amount?: WireNumber; cost?: WireNumber };
  limits?: WireLimits;
}
