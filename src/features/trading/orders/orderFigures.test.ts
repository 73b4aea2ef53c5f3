/*
 * Pins down how the helpers in `orderFigures` word and calculate an order's figures. Most cases
 * are tables of inputs at the edges: no price, nothing filled, an amount of zero, a market order.
 * Texts are compared in full with the English messages, so a change of wording there can fail
 * these tests too.
 */
import { formatIcu } from '@/core/i18n/icu';
import type { Translate } from '@/core/i18n/translate';
import { convertSpotOrder, type SpotOrder, type SpotOrderFigures } from '@/lib/trade/orderModel/spotOrders';
import { en } from '@/locales/testing';
import { cancelLabel, cancelQuestion, changeSince, filledText, isCutShort, priceOf } from './orderFigures';

/**
 * Formats the real English messages, plural and select forms included, instead of returning keys.
 */
const $st: Translate = (key, values = {}) => formatIcu(en[key], values, 'en');

// A named price wins over the average. Without one, the value is divided by the filled amount, 50
// / 1 = 50, or by the ordered amount if none is reported, 150 / 3 = 50. A zero result and a
// division by zero both count as no price.
test.each<[Partial<SpotOrderFigures>, string | undefined]>([
  [{ price: 100, filled_value: 50, filled_amount: 1, amount: 3 }, '100'],
  // The average price of the part that was filled.
  [{ price: 0, filled_value: 50, filled_amount: 1, amount: 3 }, '50'],
  [{ price: 0, filled_value: 150, filled_amount: 0, amount: 3 }, '50'],
  [{ price: 0, filled_value: 0, filled_amount: 0, amount: 3 }, undefined],
  [{ price: 0, filled_value: 50, filled_amount: 0, amount: 0 }, undefined],
])('the price of %j is %s', (figures, price) => {
  expect(priceOf(figures)?.toString()).toBe(price);
});

// The share is 1 * 100 / 3, shown as 33.33%. An amount of zero is replaced by 1 as divisor, which
// gives 0% instead of a figure that isn't a number.
test('a fill is told with its share of the order', () => {
  expect(filledText({ filled_amount: 1, amount: 3 })).toBe('1 (33.33%)');
  expect(filledText({ filled_amount: 0, amount: 0 })).toBe('0 (0%)');
});

test.each<[status: 'canceled' | 'closed', type: string, filled: string, isPart: boolean]>([
  ['canceled', 'limit', '0.4', true],
  ['canceled', 'limit', '0', false],
  ['closed', 'limit', '1', false],
  // A market order ends as canceled when the rest of its money is too little for another step.
  ['canceled', 'market', '0.4', false],
])('a %s %s order, %s of it filled, was cut short: %p', (status, type, filled, isPart) => {
  // Goes through the real conversion, because `isCutShort` reads the status from the original
  // record kept in the order.
  const order = convertSpotOrder({ id: '1', symbol: 'BTC/USD', type, status, filled, amount: '1' });
  expect(order && isCutShort(order)).toBe(isPart);
});

// A partial fill changes the question to "the rest of your order", but the spoken label stays the
// same and names the full 0.5 BTC.
test.each([
  ['limit', '0', 'your order to sell 0.5 BTC at 61,000 USD', 'Cancel: sell 0.5 BTC at 61,000 USD'],
  ['limit', '0.2', 'the rest of your order to sell 0.5 BTC at 61,000 USD', 'Cancel: sell 0.5 BTC at 61,000 USD'],
  // A market order has no price, and when it buys, no amount.
  ['market', '0', 'your order for BTC/USD', 'Cancel: BTC/USD'],
])('whoever cancels a %s order, %s of it filled, reads and hears which one', (type, filled, named, label) => {
  const record = { id: '1', symbol: 'BTC/USD', type, side: 'sell' as const, price: '61000', amount: '0.5', filled };
  const order = convertSpotOrder(record) as SpotOrder;
  expect(cancelQuestion(order, $st)).toBe(`Do you want to cancel ${named}?`);
  expect(cancelLabel(order, $st)).toBe(label);
});

// With a latest price the change is 110 / 100 - 1 = 0.1, and the stored 0.5 is ignored; it only
// serves when there is no latest price. After a merge of 10 into 1, both ways agree: 9.99 / 1 / 10
// - 1 and (8.99 + 1) / 10 - 1 are -0.001.
test('the price since a deal is the newest that is known', () => {
  expect(changeSince({ avgDealPrice: 100, priceChange: 0.5 }, 110)?.toString()).toBe('0.1');
  expect(changeSince({ avgDealPrice: 100, priceChange: 0.5 }, undefined)?.toString()).toBe('0.5');
  expect(changeSince({ avgDealPrice: 0 }, 110)).toBeUndefined();
  // 10 tokens have become 1.
  expect(changeSince({ avgDealPrice: 1, priceChange: 8.99 }, 9.99, 10)?.toString()).toBe('-0.001');
  expect(changeSince({ avgDealPrice: 1, priceChange: 8.99 }, undefined, 10)?.toString()).toBe('-0.001');
});
