import type { SpotOrderFigures } from '@/lib/trade/orderModel/spotOrders';
import { changeSince, filledText, priceOf } from './orderFigures';

test.each<[Partial<SpotOrderFigures>, string | undefined]>([
  [{ price: 100, filled_value: 50, filled_amount: 1, amount: 3 }, '100'],
  // What was paid for the part that was filled.
  [{ price: 0, filled_value: 50, filled_amount: 1, amount: 3 }, '50'],
  [{ price: 0, filled_value: 150, filled_amount: 0, amount: 3 }, '50'],
  [{ price: 0, filled_value: 0, filled_amount: 0, amount: 3 }, undefined],
  [{ price: 0, filled_value: 50, filled_amount: 0, amount: 0 }, undefined],
])('the price of %j is %s', (figures, price) => {
  expect(priceOf(figures)?.toString()).toBe(price);
});

test('a fill is told with its share of the order', () => {
  expect(filledText({ filled_amount: 1, amount: 3 })).toBe('1 (33.33%)');
  expect(filledText({ filled_amount: 0, amount: 0 })).toBe('0 (0%)');
});

test('the price since a deal is the newest that is known', () => {
  expect(changeSince({ avgDealPrice: 100, priceChange: 0.5 }, 110)?.toString()).toBe('0.1');
  expect(changeSince({ avgDealPrice: 100, priceChange: 0.5 }, undefined)?.toString()).toBe('0.5');
  expect(changeSince({ avgDealPrice: 0 }, 110)).toBeUndefined();
});
