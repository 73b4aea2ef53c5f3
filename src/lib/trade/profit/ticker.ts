/** The last price of a pair. A plain number is enough, because the price is only used in calculations. */
export interface Ticker {
  exchange?: string;
  /** The ticker service's name for `exchange`. */
  market?: string;
  base: string;
  quote: string;
  latest: number;
}

/**
 * The last price of a pair, on one market or on any; nothing while unknown. `tickers` holds only the coins of one bot
 * or group of bots: a search is quicker than an index, and can't go stale when a list is reused.
 */
export function latestPrice(
  tickers: readonly Ticker[],
  base: string,
  quote: string,
  exchange?: string,
): number | undefined {
  const isAsked = (ticker: Ticker) =>
    ticker.base === base &&
    ticker.quote === quote &&
    (exchange === undefined || (ticker.exchange ?? ticker.market) === exchange);
  return tickers.find(isAsked)?.latest || undefined;
}
