import { useMemo } from 'react';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { getHostConfig } from '@/core/host/HostConfig';
import { isRequestFailure } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, number, type Reader, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useLatest } from '@/lib/common/streamHooks';

/** Figures that make up the market value of a coin. */
export interface CoinMarketCap {
  rank?: number;
  /** Number of coins in circulation. */
  circulate?: number;
  /** Price in US dollars. */
  price?: number;
  name?: string;
}

export interface CoinBasicInfo {
  en_descriptions?: string;
  zh_descriptions?: string;
  tw_descriptions?: string;
  ko_descriptions?: string;
}

const readCap: Reader<CoinMarketCap> = recordOf({ rank: number, circulate: number, price: number, name: text });
const readInfo: Reader<CoinBasicInfo> = recordOf({
  en_descriptions: text,
  zh_descriptions: text,
  tw_descriptions: text,
  ko_descriptions: text,
});

const MOST_RETRIES = 3;
/** Answer of the service if it doesn't know the coin. */
const UNKNOWN_COIN = -1;

/** Asks for data about a coin. Null if the service doesn't know the coin, or doesn't answer. */
function ask<T>(name: string, url: string, params: object, read: Reader<T>): Observable<T | null> {
  const request = () =>
    ObservableUtils.get<unknown>(url, params).pipe(
      map(expecting(read)),
      catchError((error) => {
        const isUnknown = isRequestFailure(error) && error.code === UNKNOWN_COIN;
        return isUnknown ? of(null) : throwError(() => error);
      }),
    );
  return requestWithRetry(request, { name, maxRetryCount: MOST_RETRIES }).pipe(catchError(() => of(null)));
}

/** Market value of a coin; nothing while it is being read, null if it can't be read. */
export function useCoinMarketCap(coin: string): CoinMarketCap | null | undefined {
  const stream = useMemo(
    () => ask('coin market cap', `${getHostConfig().coinCapHost}/query_coin_market_cap`, { symbol: coin }, readCap),
    [coin],
  );
  return useLatest(stream, coin);
}

/**
 * Description of a coin; nothing while it is being read, null if it can't be read. Several coins can share a short
 * name, so it waits for `fullName`, which is null if there is none.
 */
export function useCoinBasicInfo(coin: string, fullName: string | null | undefined): CoinBasicInfo | null | undefined {
  const stream = useMemo(() => {
    if (fullName === undefined) return undefined;
    const params = { symbol: coin, full_name: fullName ?? undefined };
    return ask('coin description', `${getHostConfig().tickerHost}/get_coin_basic_info`, params, readInfo);
  }, [coin, fullName]);
  return useLatest(stream, coin);
}

/** A coin's description in the user's language, or in the nearest language that there is. */
export function descriptionOf(info: CoinBasicInfo, locale: string): string {
  const { en_descriptions: en = '', zh_descriptions: zh = '', tw_descriptions: tw, ko_descriptions: ko } = info;
  if (locale === 'zh-TW') return tw || zh;
  if (locale.startsWith('zh')) return zh;
  return locale.startsWith('ko') ? ko || en : en;
}
