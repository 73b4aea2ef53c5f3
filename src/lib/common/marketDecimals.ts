import { getTradeDependencyInstance } from './dependency';

/** A market for which figures are written: its record, a bot that knows its pair, or the decimals alone. */
export interface MarketDecimals {
  base?: string;
  quote?: string;
  precision?: number;
  amount?: number;
}

const FEW = 4;
const MANY = 8;
const COIN_QUOTES: readonly (string | undefined)[] = ['BTC', 'ETH'];

/** The exchange's record of a market. */
export const marketOf = ({ base, quote }: MarketDecimals) =>
  getTradeDependencyInstance().getSymbolInfo(`${base}/${quote}`);

/**
 * Number of decimals of a market; nothing when unknown. Coins that trade in whole units have 0 decimals, which is a
 * known number.
 */
function decimalsOf(market: MarketDecimals, field: 'precision' | 'amount'): number | undefined {
  const own = market[field];
  if (Number.isInteger(own)) return own;
  const known = marketOf(market)?.[field];
  return Number.isInteger(known) ? known : undefined;
}

/** Number of decimals of a market's price; nothing for an unknown market. */
export const knownPriceDecimals = (market: MarketDecimals): number | undefined => decimalsOf(market, 'precision');

export const priceDecimals = (market: MarketDecimals): number =>
  knownPriceDecimals(market) ?? (COIN_QUOTES.includes(market.quote) ? MANY : FEW);

export const amountDecimals = (market: MarketDecimals): number => decimalsOf(market, 'amount') ?? FEW;
