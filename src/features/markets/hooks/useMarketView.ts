import { useCallback, useEffect, useMemo, useState } from 'react';
import { MarketPriceType, SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import type { SymbolSort } from '@/core/market/symbolLists';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { MarketView } from '../marketContext';

const FIRST_SORT: SymbolSort = { key: SymbolSortKey.vol, method: SortMethod.desc };

/** How the user left the lists; nothing for the moment until storage has told it. */
export function useMarketView(): MarketView | undefined {
  const [sort, setSort] = useState<SymbolSort>();
  useEffect(() => {
    const stored = LocalStorageManager.getObject<Partial<SymbolSort> | null>(
      LocalStorageKey.MARKET_LIST_SORT_OBJECT,
      null,
    );
    const reading = stored.subscribe((known) => {
      setSort(known?.key && known.method ? { key: known.key, method: known.method } : FIRST_SORT);
    });
    return () => reading.unsubscribe();
  }, []);
  const choose = useCallback((next: SymbolSort) => {
    setSort(next);
    void LocalStorageManager.setObject(LocalStorageKey.MARKET_LIST_SORT_OBJECT, next);
  }, []);

  // The settings change it while the tab is out of sight.
  const isFocused = usePageFocused();
  const [priceType, setPriceType] = useState<MarketPriceType>(MarketPriceType.fiat);
  useEffect(() => {
    if (!isFocused) return;
    const reading = LocalStorageManager.get(LocalStorageKey.KEY_MARKET_PRICE_TYPE).subscribe((stored) =>
      setPriceType(stored === MarketPriceType.pair ? MarketPriceType.pair : MarketPriceType.fiat),
    );
    return () => reading.unsubscribe();
  }, [isFocused]);

  return useMemo(() => sort && { priceType, sort, setSort: choose }, [priceType, sort, choose]);
}
