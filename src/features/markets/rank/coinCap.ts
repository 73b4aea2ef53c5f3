import { useEffect, useRef, useState } from 'react';
import { map, type Observable } from 'rxjs';
import { getHostConfig } from '@/core/host/HostConfig';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';

const coin = { rank: number, symbol: text, name: text, circulate: number, price: number, change_percent: number };
const readCoins = listOf(recordOf(coin, 'rank', 'symbol'));
/** A coin in the ranking by market value. Amounts are in US dollars, changes are fractions. */
export type CoinCap = ReadBy<typeof readCoins>[number];

const readTotal = recordOf(
  {
    cap_total: number,
    cap_change_percent_24h: number,
    cap_change_percent_7d: number,
    cap_change_percent_30d: number,
  },
  'cap_total',
);
/** Market value of all coins together, with its changes. */
export type TotalCap = ReadBy<typeof readTotal>;

const ask = (path: string, params?: object): Observable<unknown> =>
  ObservableUtils.get(getHostConfig().coinCapHost + path, params);

const PAGE = 50;

interface Answer {
  coins: readonly CoinCap[];
  /** Number of coins that were asked for. */
  limit: number;
  hasMore: boolean;
}

/**
 * The first coins of the ranking, read again whenever the page comes to the front. The service is asked until it
 * answers; the last answer stays meanwhile.
 */
export function useCoinCapListData(isActive: boolean) {
  const [limit, setLimit] = useState(PAGE);
  const [answer, setAnswer] = useState<Answer>();
  const [hasFailed, setFailed] = useState(false);
  const [request, setRequest] = useState({});
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new request record asks again
  useEffect(() => {
    if (!isActive) return;
    setFailed(false);
    const askCoins = () =>
      ask('/query_coin_market_cap_list', { limit }).pipe(
        map((sent) => ({
          coins: expecting(readCoins)(sent),
          limit,
          hasMore: Array.isArray(sent) && sent.length >= limit,
        })),
      );
    const asking = requestWithRetry(askCoins, { name: 'coin ranking', onRetry: () => setFailed(true) }).subscribe(
      (next) => {
        setAnswer(next);
        setFailed(false);
      },
    );
    return () => asking.unsubscribe();
  }, [isActive, limit, request]);
  return {
    coins: answer?.coins,
    hasMore: answer?.hasMore ?? false,
    hasFailed,
    reload: () => setRequest({}),
    /** Asks for more coins. Does nothing while a request for more is on its way. */
    loadMore: () => {
      if (answer?.hasMore && answer.limit === limit) setLimit(limit + PAGE);
    },
  };
}

const FRESH_FOR = 300_000;

/** Market value of all coins: the figures of the last run at first, then those of the service. */
export function useCoinCapTotalValue(isActive: boolean): TotalCap | undefined {
  const [total, setTotal] = useState<TotalCap>();
  const askedAt = useRef(0);
  useEffect(() => {
    const reading = LocalStorageManager.getObject(LocalStorageKey.KEY_CMC_CACHE, undefined, readTotal).subscribe(
      (stored) => setTotal((known) => known ?? stored),
    );
    return () => reading.unsubscribe();
  }, []);
  useEffect(() => {
    if (!isActive || Date.now() - askedAt.current < FRESH_FOR) return;
    const request = ask('/query_coin_market_cap_total_value').subscribe({
      next: (answer) => {
        const fresh = readTotal(answer);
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
