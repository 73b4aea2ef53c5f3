/*
 * Checks how orders become ladder rows, what they hold in total and where the price is marked.
 */
import { heldByOrders, ladderOf, markerPosition, type Order } from './placedOrders';

/**
 * Builds just the fields these tests need, with an amount of 0.1 for each order; the cast covers
 * the rest.
 */
const orders = (side: 'buy' | 'sell', ...prices: number[]): Order[] =>
  prices.map((price) => ({ exchangeCustomOrder: { side, price, amount: 0.1 } }) as Order);

it('puts the nearest orders first, and writes the prices of a side alike', () => {
  const ladder = ladderOf([...orders('buy', 98, 99.5, 97.25), ...orders('sell', 102.5, 101)]);
  expect(ladder.map(({ buyInfo, sellInfo }) => [buyInfo?.price, sellInfo?.price])).toEqual([
    ['99.50', '101.0'],
    ['98.00', '102.5'],
    ['97.25', undefined],
  ]);
  // Two sells of 0.1 hold 0.2 of the base coin; the buys hold (98 + 99.5 + 97.25) × 0.1 = 29.475
  // of the quote coin.
  const { openBase, openQuote } = heldByOrders(ladder);
  expect([openBase.toString(), openQuote.toString()]).toEqual(['0.2', '29.475']);
});

it('writes tiny prices in full', () => {
  expect(ladderOf(orders('sell', 1.25e-7))[0]?.sellInfo?.price).toBe('0.000000125');
});

// From 99 to 101, a price of 100.5 lies at 75%. 100.9 would lie at 95% but stops at 92.
it.each([
  ['between its neighbours', [99], [101], 100.5, 75],
  ['at the end of the bar', [99], [101], 100.9, 92],
  ['without buys', [], [101], 95, 5],
  ['without sells', [99], [], 120, 92],
  ['without orders', [], [], 100, 5],
])('marks the price %s', (_, buys, sells, latest, position) => {
  expect(markerPosition(ladderOf([...orders('buy', ...buys), ...orders('sell', ...sells)]), latest)).toBe(position);
});
