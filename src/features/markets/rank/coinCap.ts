import { useEffect, useRef, useState } from 'react';
import { finalize } from 'rxjs';
import { getHostConfig } from '@/core/host/HostConfig';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { ObservableUtils } from '@/lib/common/ObservableUtils';

/** A coin in the order of what all of it is worth. Figures are in US dollars, changes are fractions. */
export interface CoinCap {
  rank: number;
  symbol: string;
  name: string;
  circulate: number;
  price: number;
  change_percent: number;
}

/** What all coins are worth together. */
export interface TotalCap {
  cap_total: number;
  cap_change_percent_24h: number;
  cap_change_percent_7d: number;
  cap_change_percent_30d: number;
}

const ask = <T>(path: string, params?: object) => ObservableUtils.get<T>(getHostConfig().coinCapHost + path, params);

/**
 * The first coins of the ranking, asked for anew whenever the page comes to the front or wants more. A failure keeps
 * what is there; `reload` asks again.
 */
export function useCoinCapListData(isActive: boolean, limit: number) {
  const [coins, setCoins] = useState<readonly CoinCap[]>();
  const [isLoading, setLoading] = useState(true);
  const [request, setRequest] = useState({});
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new request record asks again
  useEffect(() => {
    if (!isActive) return;
    setLoading(true);
    const asking = ask<CoinCap[] | null>('/query_coin_market_cap_list', { limit })
      .pipe(finalize(() => setLoading(false)))
      .subscribe({ next: (list) => list && setCoins(list), error: () => {} });
    return () => asking.unsubscribe();
  }, [isActive, limit, request]);
  return { coins, isLoading, reload: () => setRequest({}) };
}

const FRESH_FOR = 300_000;

/** The figures of the last run at once, then the service's. */
export function useCoinCapTotalValue(isActive: boolean): TotalCap | undefined {
  const [total, setTotal] = useState<TotalCap>();
  const askedAt = useRef(0);
  useEffect(() => {
    const reading = LocalStorageManager.getObject<TotalCap | undefined>(
      LocalStorageKey.KEY_CMC_CACHE,
      undefined,
    ).subscribe((stored) => setTotal((known) => known ?? stored));
    return () => reading.unsubscribe();
  }, []);
  useEffect(() => {
    if (!isActive || Date.now() - askedAt.current < FRESH_FOR) return;
    const request = ask<TotalCap | null>('/query_coin_market_cap_total_value').subscribe({
      next: (fresh) => {
        if (!fresh) return;
        askedAt.current = Date.now();
        setTotal(fresh);
        void LocalStorageManager.setObject(LocalStorageKey.KEY_CMC_CACHE, fresh);
      },
      error: () => {},
    });
    return () => request.unsubscribe();
  }, [isActive]);
  return total;
}
