import { catchError, EMPTY, filter, map, merge, type Observable, takeUntil } from 'rxjs';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { TradeRecord } from '@/lib/quotation/TradesWebSocket';
import type { TickerRecord } from '@/lib/quotation/ticker';
import type { ExchangeApiKey } from './ExchangeApiKey';
import { marketCalls } from './marketCalls';

const tickers = () => getGlobalQuotationSocketMgr().getTickerWebSocket();

/** Prices and trades of a key's market, for code that is no component. They come over the app's one connection. */
export const marketStreams = (key: ExchangeApiKey) => {
  const { market } = key;

  const getTickerListByQVServerObservable = (
    pairs: readonly (PairName & Partial<MarketPair>)[],
  ): Observable<TickerRecord[]> => tickers().getTickerObservableBatch(pairs.map((pair) => ({ market, ...pair })));

  return {
    /** The tickers known of the pairs, whenever one has changed. */
    getTickerListByQVServerObservable,

    /** Those of a whole market, or of some pairs. */
    getMarketWSTickerObservable: (whole?: string, pairs: readonly PairName[] = []): Observable<TickerRecord[]> =>
      whole
        ? tickers()
            .getTickerObservable(whole)
            .pipe(map((board) => [...board.values()]))
        : getTickerListByQVServerObservable(pairs),

    /** A pair's price as it comes, and by request until the first one has. */
    getTicker(base: string, quote: string): Observable<TickerRecord> {
      const live = tickers().getTickerObservableByPair(market, base, quote);
      const asked = marketCalls(key)
        .queryTickerByRest(base, quote)
        .pipe(
          filter((ticker) => ticker !== null),
          catchError(() => EMPTY),
          takeUntil(live),
        );
      return merge(live, asked).pipe(filter(({ latest }) => latest > 0));
    },

    /** The newest trades first. */
    getTradesWebSocketObservable: (base: string, quote: string): Observable<TradeRecord[]> =>
      getGlobalQuotationSocketMgr().getTradesWebSocket().getTradesObservable(market, base, quote),
  };
};
