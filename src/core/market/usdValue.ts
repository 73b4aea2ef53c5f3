import { EMPTY, type Observable, of, switchMap } from 'rxjs';
import { ExchangeDataProvider } from './ExchangeDataProvider';

/** What one coin costs in US dollars. A coin whose price nobody can tell ends the stream without a value. */
export function getUSDFiatValue(coin: string, againstUSDT = false): Observable<number> {
  if (coin.includes('USD')) return of(1);
  const { api } = ExchangeDataProvider.getFakeProvider();
  return api.queryTickerByRest(coin, againstUSDT ? 'USDT' : 'USD').pipe(
    switchMap((ticker) => {
      if (ticker && ticker.fiat > 0) return of(ticker.fiat);
      return againstUSDT ? EMPTY : getUSDFiatValue(coin, true);
    }),
  );
}
