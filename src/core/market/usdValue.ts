import { EMPTY, type Observable, of, switchMap } from 'rxjs';
import { ExchangeDataProvider } from './ExchangeDataProvider';

/** Price of one coin in US dollars. For a coin without a known price, the stream ends without a value. */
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
