import { useMemo } from 'react';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useTickerOrder } from '@/lib/quotation/tickerHooks';
import { useAppSelector } from '../store/AppState';
import { TickerPageName } from './marketVocabulary';
import { useExchangeSymbolData } from './symbolHooks';
import { type Arrange, favouriteSymbols, symbolsOfPage, withPriority } from './symbolLists';

type Markets = readonly SymbolRecord[];

/** The markets of a list, unsorted; nothing until they are known. Favourites need the user's account too. */
export function usePageSymbols(page: string, spot = true): Markets | undefined {
  const data = useExchangeSymbolData(spot);
  const isPicks = page === TickerPageName.PICKS;
  const favourites = useAppSelector(({ accountInfo: { isInitialized, favoriteSymbols } }) =>
    isPicks && isInitialized ? favoriteSymbols : undefined,
  );
  return useMemo(() => {
    if (!data) return undefined;
    if (!isPicks) return symbolsOfPage(page, data);
    return favourites && favouriteSymbols(favourites, data);
  }, [data, page, isPicks, favourites]);
}

const NONE: Arrange = () => [];

/**
 * Markets in the order that `arrange` gives them. While the list is active, they are put in order again every few
 * seconds.
 */
export function useArranged(arrange: Arrange | undefined, isActive: boolean): Markets | undefined {
  const order = useTickerOrder(arrange ?? NONE, { isActive });
  return arrange && order;
}

/** The markets of a list for choosing a coin to buy: first some coins, then the others by turnover. */
export function useSpecialSortedSymbols(
  isActive: boolean,
  page: string,
  priorityBases: readonly string[],
): Markets | undefined {
  const members = usePageSymbols(page);
  const arrange = useMemo(() => members && withPriority(priorityBases, members), [members, priorityBases]);
  return useArranged(arrange, isActive);
}
