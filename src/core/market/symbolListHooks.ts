import { useMemo } from 'react';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useTickerOrder } from '@/lib/quotation/tickerHooks';
import { useAppSelector } from '../store/AppState';
import { TickerPageName } from './marketVocabulary';
import { useExchangeSymbolData } from './symbolHooks';
import { type Arrange, favouriteSymbols, symbolsOfPage, withPriority } from './symbolLists';

type Markets = readonly SymbolRecord[];

/** The markets of a list, unsorted; nothing until they are known, favourites until the account's are. */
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

/** Markets in the order that `arrange` gives them, looked at again every few seconds while the list is active. */
export function useArranged(arrange: Arrange | undefined, isActive: boolean): Markets | undefined {
  const order = useTickerOrder(arrange ?? NONE, { isActive });
  return arrange && order;
}

/** The markets of a list, some coins first and the others by turnover: for choosing what to buy. */
export function useSpecialSortedSymbols(
  isActive: boolean,
  page: string,
  priorityBases: readonly string[],
): Markets | undefined {
  const members = usePageSymbols(page);
  const arrange = useMemo(() => members && withPriority(priorityBases, members), [members, priorityBases]);
  return useArranged(arrange, isActive);
}
