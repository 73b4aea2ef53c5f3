import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

const USUAL_QUOTES = ['USDT', 'USD', 'BTC', 'ETH'];

/**
 * The market to open for a coin; nothing if it isn't traded here. Only a market with the coin as its base tells the
 * coin's price.
 */
export const marketOfCoin = (coin: string, { symbolMap, allSymbols }: SymbolData): SymbolRecord | undefined =>
  USUAL_QUOTES.map((quote) => symbolMap.get(`${coin}_${quote}`)).find((symbol) => symbol !== undefined) ??
  USUAL_QUOTES.map((base) => symbolMap.get(`${base}_${coin}`)).find((symbol) => symbol !== undefined) ??
  allSymbols.find(({ base }) => base === coin) ??
  allSymbols.find(({ quote }) => quote === coin);
