/** The last price of a pair. Figures that are only computed with, so a plain number. */
export interface Ticker {
  exchange?: string;
  /** What the ticker service calls the exchange. */
  market?: string;
  base: string;
  quote: string;
  latest: number;
}

/**
 * The last price of a pair, on one market or on any; nothing while it isn't known. Lists hold one bot's coins: a search
 * is quicker than an index, and can't go stale when a list is reused.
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
