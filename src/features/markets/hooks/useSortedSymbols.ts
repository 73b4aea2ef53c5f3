import { useMemo } from 'react';
import { SortMethod, SymbolSortKey, TickerPageName } from '@/core/market/marketVocabulary';
import { useArranged, usePageSymbols } from '@/core/market/symbolListHooks';
import { type Arrange, holding, type SymbolSort, sortedBy } from '@/core/market/symbolLists';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useSymbolSortMethod } from '../marketContext';

interface ListOptions {
  isActive: boolean;
  /** Whether the user is busy with the list. Its rows then keep their places. */
  isHeld: () => boolean;
}

/** Markets of a list in the order that the user has chosen; nothing until they are known. */
export function useSortedSymbols(page: string, { isActive, isHeld }: ListOptions): readonly SymbolRecord[] | undefined {
  const sort = useSymbolSortMethod();
  const members = usePageSymbols(page);
  const arrange = useMemo(() => members && holding(isHeld, sortedBy(sort, members)), [members, sort, isHeld]);
  return useArranged(arrange, isActive);
}

const SUGGESTED = 4;
const byTurnover: SymbolSort = { key: SymbolSortKey.vol, method: SortMethod.desc };

/** Markets with the highest volume against USD and USDT, to suggest them as favourites. */
export function usePickRecommendSymbols({ isActive, isHeld }: ListOptions): readonly SymbolRecord[] | undefined {
  const dollars = usePageSymbols(TickerPageName.USD);
  const tethers = usePageSymbols(TickerPageName.USDT);
  const arrange = useMemo<Arrange | undefined>(() => {
    if (!dollars || !tethers) return undefined;
    const lists = [sortedBy(byTurnover, dollars), sortedBy(byTurnover, tethers)];
    return holding(isHeld, (tickers) => lists.flatMap((list) => list(tickers).slice(0, SUGGESTED)));
  }, [dollars, tethers, isHeld]);
  return useArranged(arrange, isActive);
}
