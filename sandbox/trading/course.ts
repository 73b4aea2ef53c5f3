import { type Coin, chartOf } from './coins';
import type { Market } from './markets';

/**
 * Moves all pairs of a coin together: when one of them is held at a price, or is let go again, the others follow.
 * Returns the markets that have moved.
 */
export function steer(markets: readonly Market[], market: Market, second: number, price?: number): Market[] {
  const isInDollars = ({ quote }: Market) => quote.price === 1;
  const dollarPairs = (coin: Coin) =>
    markets.filter((each) => chartOf(each.base) === chartOf(coin) && isInDollars(each));
  const inDollars = (coin: Coin) => {
    const [pair] = dollarPairs(coin);
    return pair ? ((pair.feed.price(second) / 10 ** pair.priceDecimals) * coin.price) / pair.base.price : coin.price;
  };
  const inSteps = (pair: Market, value: number) => Math.max(1, Math.round(value * 10 ** pair.priceDecimals));

  const { base, quote } = market;
  // A price between two coins stands still only when both coins do.
  const coins = isInDollars(market) ? [base] : [quote, base];
  const value = price === undefined ? undefined : price / 10 ** market.priceDecimals;
  const quoteValue = isInDollars(market) ? 1 : inDollars(quote);
  for (const coin of coins) {
    for (const pair of dollarPairs(coin)) {
      if (value === undefined) pair.feed.release(second);
      else if (coin !== base) pair.feed.hold(second, pair.feed.price(second));
      else pair.feed.hold(second, inSteps(pair, (value * quoteValue * pair.base.price) / base.price));
    }
  }

  const charts = coins.map(chartOf);
  const crosses = markets.filter(
    (pair) => !isInDollars(pair) && [pair.base, pair.quote].some((coin) => charts.includes(chartOf(coin))),
  );
  for (const pair of crosses) {
    const isHeld = [pair.base, pair.quote].every((coin) => dollarPairs(coin)[0]?.feed.isHeld);
    const own = pair === market ? price : undefined;
    const next = own ?? inSteps(pair, inDollars(pair.base) / inDollars(pair.quote));
    if (isHeld) pair.feed.hold(second, next);
    else pair.feed.turn(second, next);
  }
  return [...coins.flatMap(dollarPairs), ...crosses];
}
