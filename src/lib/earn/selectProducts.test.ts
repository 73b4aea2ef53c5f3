/*
 * Checks which dual products are offered to buyers and sellers, in which order, and which one a
 * form begins with. Test products are named by strike and days, such as `100/2`, so that expected
 * lists show both the choice and the order.
 */
import { DAY, HOUR } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import type { DualProduct } from './dualFigures';
import {
  filterTakeProfiteProducts,
  selectDefaultProducts,
  selectDefaultTakeProfitProducts,
  selectProductList,
} from './selectProducts';

/** Start from which test products count their days, so that products with the same days end at the same time. */
const START = now();
const product = (strike: string, days: number, rate = '0.1') =>
  ({
    product_id: `${strike}/${days}`,
    strike,
    expire_time: START + days * DAY,
    annualizedRate: rate,
  }) as DualProduct;
const at = (strike: string, count: number) => Array.from({ length: count }, (_, day) => product(strike, day + 1));
const idsOf = ([products]: ReturnType<typeof selectProductList>) => products.map(({ product_id }) => product_id);

// In the second case the price is 102. Strike 100 gives its two products, strike 95 fills the
// wanted side up to four, and one place of five is left for 110. Sorting by end then mixes the
// strikes, and products with equal end and rate keep the order in which they were chosen.
test.each([
  ['three of one strike', at('100', 5), ['100/1', '100/2', '100/3']],
  [
    'two near strikes and a far one',
    [...at('100', 2), ...at('95', 2), ...at('110', 2)],
    ['100/1', '95/1', '110/1', '100/2', '95/2'],
  ],
  ['far ones alone', at('110', 9), ['110/1', '110/2', '110/3', '110/4', '110/5']],
])('offers %s', (_, products, ids) => {
  expect(idsOf(selectProductList(products, 5, '102'))).toEqual(ids);
});

// The limits themselves still pass: a rate of 0.05 is exactly the 5 percent asked for, while
// 0.0499 is too low. Sellers get nothing without a longest time, but buyers may leave it out.
test('leaves out what ends within the hour, earns too little or takes too long', () => {
  const soon = { ...product('100', 1), product_id: 'soon', expire_time: now() + HOUR - 60_000 };
  const products = [soon, product('100', 1, '0.05'), product('100', 2, '0.0499'), product('100', 9)];
  expect(idsOf(selectProductList(products, 5, '100', 3))).toEqual(['100/1']);
  expect(selectProductList(products, undefined, '100')).toEqual([[], undefined]);
  expect(filterTakeProfiteProducts(products, 5, '100', undefined)).toEqual([[], undefined]);
});

test('who sells is offered the strikes above the price first', () => {
  const products = [...at('95', 4), ...at('105', 4)];
  expect(idsOf(filterTakeProfiteProducts(products, 5, '100', 30))).toEqual(['105/1', '95/1', '105/2', '95/2', '105/3']);
});

test('of two strikes that are equally near, buyers begin with the lower and sellers with the higher', () => {
  const products = [...at('99', 1), ...at('101', 1)];
  expect(selectDefaultProducts(products, '100')).toBe('99/1');
  expect(selectDefaultTakeProfitProducts(products, '100')).toBe('101/1');
  // A strike equal to the price wins, whichever side is wanted.
  expect(selectDefaultProducts(products, '101')).toBe('101/1');
  expect(selectDefaultProducts([], '100')).toBeUndefined();
});
