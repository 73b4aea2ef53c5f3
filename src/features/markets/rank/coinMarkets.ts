import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

const USUAL_QUOTES = ['USDT', 'USD', 'BTC', 'ETH'];

interface CoinMarket {
  symbol: SymbolRecord;
  /** The ranking's own price is the coin's on all markets; where only an unusual pair is traded here, that one's is. */
  isPriced: boolean;
}

/** The market to open for a coin: nothing when it isn't traded here. */
export function marketOfCoin(coin: string, { symbolMap, allSymbols }: SymbolData): CoinMarket | undefined {
  const usual =
    USUAL_QUOTES.map((quote) => symbolMap.get(`${coin}_${quote}`)).find((symbol) => symbol !== undefined) ??
    USUAL_QUOTES.map((base) => symbolMap.get(`${base}_${coin}`)).find((symbol) => symbol !== undefined);
  if (usual) return { symbol: usual, isPriced: false };
  const own = allSymbols.find(({ base }) => base === coin);
  if (own) return { symbol: own, isPriced: true };
  const other = allSymbols.find(({ quote }) => quote === coin);
  return other && { symbol: other, isPriced: false };
}
