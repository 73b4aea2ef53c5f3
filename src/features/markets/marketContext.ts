import { createContext, useContext } from 'react';
import { MarketPriceType, SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import type { SymbolSort } from '@/core/market/symbolLists';

export interface MarketView {
  priceType: MarketPriceType;
  sort: SymbolSort;
  setSort: (sort: SymbolSort) => void;
}

/** Order and price type of the lists on the MARKET tab. Lists elsewhere are sorted by the names of their pairs. */
export const marketContext = createContext<MarketView>({
  priceType: MarketPriceType.fiat,
  sort: { key: SymbolSortKey.pair, method: SortMethod.asc },
  setSort: () => {},
});

export const useMarketPriceType = (): MarketPriceType => useContext(marketContext).priceType;
export const useSymbolSortMethod = (): SymbolSort => useContext(marketContext).sort;

/**
 * The order after a press on a column's title. A new column begins with what users look for: names from A, figures from
 * the highest.
 */
export function nextSort(sort: SymbolSort, key: SymbolSortKey): SymbolSort {
  const { asc, desc } = SortMethod;
  if (sort.key === key) return { key, method: sort.method === asc ? desc : asc };
  return { key, method: key === SymbolSortKey.pair ? asc : desc };
}

export function useSorting(): [sort: SymbolSort, sortBy: (key: SymbolSortKey) => void] {
  const { sort, setSort } = useContext(marketContext);
  return [sort, (key) => setSort(nextSort(sort, key))];
}
