import { catchError, EMPTY, filter, map, merge, type Observable, takeUntil } from 'rxjs';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { TradeRecord } from '@/lib/quotation/TradesWebSocket';
import type { TickerRecord } from '@/lib/quotation/ticker';
import type { ExchangeApiKey } from './ExchangeApiKey';
import { marketCalls } from './marketCalls';

const tickers = () => getGlobalQuotationSocketMgr().getTickerWebSocket();

/** Live prices and trades of a key's market, for code outside components. All use the app's one connection. */
export const marketStreams = (key: ExchangeApiKey) => {
  const { market } = key;

  const getTickerListByQVServerObservable = (
    pairs: readonly (PairName & Partial<MarketPair>)[],
  ): Observable<TickerRecord[]> => tickers().getTickerObservableBatch(pairs.map((pair) => ({ market, ...pair })));

  return {
    /** The known tickers of some pairs, whenever one has changed. */
    getTickerListByQVServerObservable,

    /** Tickers of a whole market, or of some pairs. */
    getMarketWSTickerObservable: (whole?: string, pairs: readonly PairName[] = []): Observable<TickerRecord[]> =>
      whole
        ? tickers()
            .getTickerObservable(whole)
            .pipe(map((board) => [...board.values()]))
        : getTickerListByQVServerObservable(pairs),

    /** Live price of a pair. Until the first live price, the answer of a request stands in. */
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

    /** Trades of a pair, newest first. */
    getTradesWebSocketObservable: (base: string, quote: string): Observable<TradeRecord[]> =>
      getGlobalQuotationSocketMgr().getTradesWebSocket().getTradesObservable(market, base, quote),
  };
};
