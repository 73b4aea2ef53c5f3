/*
 * Loads three lists of suggested pairs for one market through the data cache, and marks the user's
 * favorites in them. The three answers form one cached record. The marks are added after the
 * cache, so a change of favorites recomputes them without a new request.
 */
import { useMemo } from 'react';
import { forkJoin } from 'rxjs';
import type { FavoriteSymbol } from '@/core/account/accountInfo';
import { isFavoriteSymbol } from '@/core/account/accountInfoSlice';
import { useDataCache } from '@/core/market/providerHooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import type { PickedPair } from '@/lib/trade/api/botAdvice';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';

type Lists<T> = Record<'stable' | 'mainStream' | 'risk', readonly T[]>;

/**
 * One shared object, so that `found` stays the same between renders while nothing is loaded and
 * the memo of the lists holds.
 */
const NOTHING_YET: Lists<PickedPair> = { stable: [], mainStream: [], risk: [] };

/**
 * Pairs whose grids have done well: those that swing least, those that are traded most, and those that many users
 * chose.
 */
export function useCopyTradeStrategyData(
  market: string,
  favoriteSymbols: FavoriteSymbol[] | undefined,
): [lists: Lists<PickedPair & { favorite: boolean }>, isLoading: boolean] {
  const descriptor = useMemo(
    () => ({
      keyId: 'common_data',
      dataKey: `${LocalStorageKey.KEY_COPY_TRADE_LIST}_${market}`,
      // `forkJoin` emits once, after all three requests have completed, and fails as soon as one
      // of them fails. A refresh thus yields all lists or none.
      refresh: () =>
        forkJoin({
          risk: publicTradeAPI.requireTopGridAIStrategyBatch([market]),
          stable: publicTradeAPI.requireStableAIStrategyBatch([market]),
          mainStream: publicTradeAPI.requireMainStreamAIStrategyBatch([market]),
        }),
    }),
    [market],
  );
  const [isLoading, , found = NOTHING_YET] = useDataCache<Lists<PickedPair>>(descriptor);
  const lists = useMemo(() => {
    const marked = (pairs: readonly PickedPair[]) =>
      pairs.map((pair) => ({ ...pair, favorite: isFavoriteSymbol({ favoriteSymbols }, pair.base, pair.quote) }));
    return { stable: marked(found.stable), mainStream: marked(found.mainStream), risk: marked(found.risk) };
  }, [found, favoriteSymbols]);
  return [lists, isLoading];
}
