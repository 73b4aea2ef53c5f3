import { useEffect, useState } from 'react';
import { type CacheDescriptor, getDataWithCache } from '@/lib/common/localStorage';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { AccountApiKey } from '../account/accountInfo';
import { useApiKey } from '../account/useAccount';
import { type DataProvider, ExchangeDataProvider } from './ExchangeDataProvider';

/** The exchange's services for a key, or the public ones without a key. */
export const useDataProvider = (apiKey: AccountApiKey | undefined, forcePublic = false): DataProvider =>
  ExchangeDataProvider.getExchangeDataProvider(forcePublic ? undefined : apiKey);

/** The exchange's services for a key; nothing without a key. */
export const useExchangeDataProvider = (apiKey: AccountApiKey | undefined): DataProvider | undefined =>
  apiKey?.key_id ? ExchangeDataProvider.getExchangeDataProvider(apiKey) : undefined;

/** The exchange's services for the signed-in user, or the public ones. */
export const useTradeAPI = (forcePublic = false): TradeAPI => useDataProvider(useApiKey(), forcePublic).api;

type Cached<T> = [loading: boolean, error: unknown, data: T | undefined];

const LOADING: Cached<never> = [true, undefined, undefined];

/**
 * The stored copy of a value, then the fresh one. Keep the same `descriptor` object as long as its contents are the
 * same: another object loads the value again.
 */
export function useDataCache<T>(descriptor: CacheDescriptor<T> | undefined): Cached<T> {
  const [held, hold] = useState<{ of: CacheDescriptor<T>; state: Cached<T> }>();
  useEffect(() => {
    if (!descriptor) return;
    let known: T | undefined;
    const show = (error?: unknown) => hold({ of: descriptor, state: [false, error, known] });
    const subscription = getDataWithCache(descriptor).subscribe({
      next: (data) => {
        known = data;
        show();
      },
      error: show,
    });
    return () => subscription.unsubscribe();
  }, [descriptor]);
  return held && held.of === descriptor ? held.state : LOADING;
}
