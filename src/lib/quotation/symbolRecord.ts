export const ExchangeSymbolType = {
  spot: 'spot',
  future_perpetual: 'future_perpetual',
  leveraged_coin: 'leveraged_coin',
  swap_rozarid: 'swap_rozarid',
  cm_swap_rozarid: 'cm_swap_rozarid',
  unknown: 'unknown',
} as const;
export type ExchangeSymbolType = (typeof ExchangeSymbolType)[keyof typeof ExchangeSymbolType];

export interface LimitRange {
  min: number | null;
  max: number | null;
}

/** Limits for orders on a market. */
export interface SymbolLimit {
  /** Amount of an order in the base coin. */
  amount: LimitRange;
  price: LimitRange;
  /** Worth of an order in the quote coin. */
  cost: LimitRange;
  /** Amount of the quote coin that a market buy spends. */
  spending: LimitRange;
  /** Amount of the base coin that a market sale sells. */
  dumping: LimitRange;
}

/** The coin that is traded, and the coin that pays for it. */
export interface PairName {
  base: string;
  quote: string;
}

/** A market, with the data that every screen needs about its pair. */
export interface SymbolRecord extends PairName {
  tags?: string[];
  /** Pair as "BASE/QUOTE". */
  symbol: string;
  baseDisplay: string;
  quoteDisplay: string;
  isLeverage: boolean;
  symbolType: ExchangeSymbolType;
  isSpot: boolean;
  /** Number of decimals of a price. */
  precision: number;
  /** Number of decimals of an amount of the base coin. */
  amount: number;
  /** Number of decimals of an amount of the quote coin, where the exchange names it. */
  precisionCost?: number;
  limit?: SymbolLimit;
  originData?: unknown;
}
