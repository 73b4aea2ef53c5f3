import { useMemo } from 'react';
import { useLatest } from '@/lib/common/streamHooks';
import { queryTickerWithSymbolList } from '@/lib/trade/api/marketCalls';
import { ExchangeDataProvider } from './ExchangeDataProvider';

const NAMES: Partial<Record<string, string>> = {
  BTC: 'Bitcoin',
  ETH: 'Etherum',
  USD: 'US Dollar',
  USDT: 'Tether',
  USDTERC20: 'Tether',
  LTC: 'LiteCoin',
  PAX: 'Paxos Standard',
  PAXG: 'PAX Gold',
  HUSD: 'HUSD',
  TUSD: 'TUSD',
};

/** A coin's name, if the app knows it without a request; else an empty text. */
export const getDWCoinFullNameLocal = (coin: string): string =>
  NAMES[coin] ??
  ExchangeDataProvider.websocketManager.getTickerWebSocket().getTicker(ExchangeDataProvider.market, coin, 'USDT')
    ?.fullName ??
  '';

/** Adds the name of its coin to each item. `loading` is true until the exchange has sent the names. */
export function useMixinCoinFullName<T extends object, C extends keyof T, N extends string>(
  items: readonly T[],
  coinField: C,
  nameField: N,
): [loading: boolean, items: (T & Record<N, string>)[]] {
  const coins = [...new Set(items.map((item) => String(item[coinField])))].sort().join();
  const stream = useMemo(() => {
    if (!coins) return undefined;
    const pairs = coins.split(',').map((base) => ({ base, quote: 'USDT', market: ExchangeDataProvider.market }));
    return queryTickerWithSymbolList(pairs);
  }, [coins]);
  const tickers = useLatest(stream, coins);
  const named = useMemo(() => {
    const names = new Map((tickers ?? []).map(({ base, fullName }) => [base, fullName]));
    const nameOf = (item: T) => NAMES[String(item[coinField])] ?? names.get(String(item[coinField])) ?? '';
    return items.map((item) => ({ ...item, [nameField]: nameOf(item) }) as T & Record<N, string>);
  }, [items, coinField, nameField, tickers]);
  return [coins !== '' && !tickers, named];
}
