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

/** What an order on the market must keep to. */
export interface SymbolLimit {
  /** Base amount of an order. */
  amount: LimitRange;
  price: LimitRange;
  /** Quote value of an order. */
  cost: LimitRange;
  /** Quote amount spent by a market buy. */
  spending: LimitRange;
  /** Base amount sold by a market sell. */
  dumping: LimitRange;
}

/** The coin that is traded, and the coin that pays for it. */
export interface PairName {
  base: string;
  quote: string;
}

/** One market: what every screen knows of a pair. */
export interface SymbolRecord extends PairName {
  tags?: string[];
  /** "BASE/QUOTE" */
  symbol: string;
  baseDisplay: string;
  quoteDisplay: string;
  isLeverage: boolean;
  symbolType: ExchangeSymbolType;
  isSpot: boolean;
  /** Decimals of a price. */
  precision: number;
  /** Decimals of a base amount. */
  amount: number;
  /** Decimals of a quote amount, where the exchange names them. */
  precisionCost?: number;
  limit?: SymbolLimit;
  originData?: unknown;
}
