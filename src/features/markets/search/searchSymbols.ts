import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Priority of a coin's markets in search results, by quote coin: the highest comes first. */
export const SEARCH_QUOTE_PRIORITY: ReadonlyMap<string, number> = new Map([
  ['USDT', 10],
  ['BTC', 9],
  ['ETH', 8],
  ['BNB', 7],
]);
const OTHER_QUOTES = 6;

const priorityOf = ({ quote }: SymbolRecord): number => SEARCH_QUOTE_PRIORITY.get(quote) ?? OTHER_QUOTES;

export type SymbolSearch = (text: string) => readonly SymbolRecord[];

/**
 * Search for markets by their base coin. Names that begin with the text come first, in alphabetical order, then those
 * that contain it, the earlier the better. Sorting a thousand markets is done once, not at every key.
 */
export function symbolSearch(symbols: readonly SymbolRecord[], requiredQuotes: readonly string[] = []): SymbolSearch {
  const listed = symbols
    .filter(({ quote }) => requiredQuotes.length === 0 || requiredQuotes.includes(quote))
    .map((symbol) => ({ symbol, name: symbol.baseDisplay.toUpperCase() }));
  const { compare } = new Intl.Collator();
  const byName = [...listed].sort(
    (one, other) => compare(one.name, other.name) || priorityOf(other.symbol) - priorityOf(one.symbol),
  );
  return (text) => {
    if (text === '') return [];
    const wanted = text.toUpperCase();
    const beginning = byName.filter(({ name }) => name.startsWith(wanted));
    const holding = listed
      .map(({ symbol, name }) => ({ symbol, place: name.indexOf(wanted) }))
      .filter(({ place }) => place > 0)
      .sort((one, other) => one.place - other.place);
    return [...beginning, ...holding].map(({ symbol }) => symbol);
  };
}
