/*
 * Checks that products sort by the pressed column with day and price settling ties, and that
 * repeated presses step through the orders.
 */
import { SortMethod } from '@/core/market/marketVocabulary';
import { DualCoinSortKey, nextOrder, type ProductOrder, sortProducts } from './sortProducts';

const { asc, desc, unknown } = SortMethod;
/**
 * Products a and b share a day, b and c a strike, so ties occur in both columns. As text '100000'
 * would come before '95000', as a number it comes after.
 */
const PRODUCTS = [
  { name: 'a', strike: '100000', expire_time: 2, annualizedRate: '0.2' },
  { name: 'b', strike: '95000', expire_time: 2, annualizedRate: '0.9' },
  { name: 'c', strike: '95000', expire_time: 1, annualizedRate: '0.10' },
];

it.each<[string, DualCoinSortKey, SortMethod, string]>([
  ['the usual order: by day, then by price', 'price', unknown, 'cba'],
  ['prices as numbers, not as texts', 'price', asc, 'cba'],
  ['the highest price first', 'price', desc, 'acb'],
  ['the last day first', 'date', desc, 'bac'],
  ['the most interest first', 'annualized', desc, 'bac'],
])('%s', (_, key, method, expected) => {
  const sorted = sortProducts(PRODUCTS, { key, method });
  expect(sorted.map(({ name }) => name).join('')).toBe(expected);
});

it('a column goes up, down and back; another one begins anew', () => {
  const { price, date } = DualCoinSortKey;
  let order: ProductOrder = { key: price, method: unknown };
  // The order is carried from press to press: the fourth press on price begins the cycle again.
  const seen = [price, price, price, price, date].map((key) => {
    order = nextOrder(order, key);
    return order.method;
  });
  expect(seen).toEqual([asc, desc, unknown, asc, asc]);
});
