/*
 * Keeps the order of the market lists across visits and joins it with the price type setting. The
 * order is read from storage once after mounting; until then the hook answers undefined, so a list
 * needn't be drawn in one order and then jump to another. A new choice changes the state at once
 * and is written to storage alongside.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { MarketPriceType, SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import type { SymbolSort } from '@/core/market/symbolLists';
import { marketPriceType } from '@/core/settings/choices';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { MarketView } from '../marketContext';

const FIRST_SORT: SymbolSort = { key: SymbolSortKey.vol, method: SortMethod.desc };

/** Order and price type that the user chose last for the market lists; nothing until storage has answered. */
export function useMarketView(): MarketView | undefined {
  const [sort, setSort] = useState<SymbolSort>();
  useEffect(() => {
    const stored = LocalStorageManager.getObject<Partial<SymbolSort> | null>(
      LocalStorageKey.MARKET_LIST_SORT_OBJECT,
      null,
    );
    const reading = stored.subscribe((known) => {
      // Key and method are taken only as a pair. A stored object with a key but no method gives
      // FIRST_SORT as a whole, as does an empty storage.
      setSort(known?.key && known.method ? { key: known.key, method: known.method } : FIRST_SORT);
    });
    return () => reading.unsubscribe();
  }, []);
  const choose = useCallback((next: SymbolSort) => {
    setSort(next);
    void LocalStorageManager.setObject(LocalStorageKey.MARKET_LIST_SORT_OBJECT, next);
  }, []);

  const priceType = marketPriceType.useChoice() ?? MarketPriceType.fiat;
  // The same object is returned until the order or price type changes, which spares its users
  // needless renders. This relies on choose being stable.
  return useMemo(() => sort && { priceType, sort, setSort: choose }, [priceType, sort, choose]);
}
