import type { SymbolRecord } from './symbolRecord';

/** Quote coin of the demo market. */
export const VIRTUAL_CURRENCY = 'VUJZYX';

/** Markets of one type. */
export interface SymbolList {
  /** Markets in the exchange's order. */
  symbols: readonly SymbolRecord[];
  /** Markets by "BASE/QUOTE". */
  map: ReadonlyMap<string, SymbolRecord>;
  quotes: readonly string[];
}

/** All markets that the app knows, spot first. */
export interface ExchangeSymbolData {
  allSymbols: readonly SymbolRecord[];
  /** Markets of all types by "BASE/QUOTE". */
  symbolMap: ReadonlyMap<string, SymbolRecord>;
  spotSymbolData: SymbolList;
  swapBSymbolData: SymbolList;
  futurePSymbolData: SymbolList;
}

const FIRST_QUOTES = ['BTC', 'ETH', 'USDT'];

/** Quote coins in the order of lists: the best-known first, then by name, the demo coin last. */
export function sortQuotes(quotes: Iterable<string>): string[] {
  const rank = (quote: string) => {
    if (quote.includes(VIRTUAL_CURRENCY)) return FIRST_QUOTES.length + 1;
    const index = FIRST_QUOTES.indexOf(quote);
    return index < 0 ? FIRST_QUOTES.length : index;
  };
  return [...quotes].sort((a, b) => rank(a) - rank(b) || (a < b ? -1 : 1));
}

export const quotesOf = (symbols: readonly SymbolRecord[]): string[] =>
  sortQuotes(new Set(symbols.map(({ quote }) => quote)));

export const toSymbolList = (symbols: readonly SymbolRecord[]): SymbolList => ({
  symbols,
  map: new Map(symbols.map((record) => [record.symbol, record])),
  quotes: quotesOf(symbols),
});

/** Joins the markets of all types. Where two have the same name, `symbolMap` has the futures market. */
export function joinSymbolLists(spot: SymbolList, swap: SymbolList, futures: SymbolList): ExchangeSymbolData {
  return {
    allSymbols: [...spot.symbols, ...swap.symbols, ...futures.symbols],
    symbolMap: new Map([...spot.map, ...swap.map, ...futures.map]),
    spotSymbolData: spot,
    swapBSymbolData: swap,
    futurePSymbolData: futures,
  };
}
