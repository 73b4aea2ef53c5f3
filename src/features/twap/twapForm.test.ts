/*
 * Tests the form's arithmetic and the reading of server records without rendering anything.
 * Records start from a shared fixture, changed by `orderWith` and converted by `TradeUtils`, so
 * the tests use the app's own order model.
 */
import { BTC_USDT } from '@/lib/trade/api/testing';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { EMPTY_FIELDS, followedFields, requestOf, totalOf } from './form/fields';
import { progressOf, type TwapOrder } from './twapOrder';

const orderWith = (data: object): ExchangeOrder | undefined =>
  TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.twap, data));

// In binary floating point 0.1 × 3 gives 0.30000000000000004. The product is taken in decimals and
// becomes a number only in the request.
test('the pieces of a tenth come to three tenths, not to a little more', () => {
  const fields = { interval: 30, amount: '0.1', times: '3' };
  const total = totalOf(fields, 2);
  expect(total && requestOf(fields, BTC_USDT, 'buy', total)).toEqual({
    type: 'twap',
    base: 'BTC',
    quote: 'USDT',
    total_volume: 0.3,
    total_times: 3,
    side: 'buy',
    interval: 30,
  });
});

// With two decimals 0.001 is cut to 0, so it counts as no amount.
test.each([
  ['', '3'],
  ['0', '3'],
  ['0.001', '3'],
  ['5', '0'],
])('there is no order of "%s" in %s pieces', (amount, times) => {
  expect(totalOf({ ...EMPTY_FIELDS, amount, times }, 2)).toBeUndefined();
});

test('an order like another one trades its side as often, and as quickly where the form can', () => {
  const { side, sides } = followedFields({ order: orderWith({ side: 'sell', interval: 60, total_times: 8 }) });
  expect([side, sides.sell, sides.buy]).toEqual(['sell', { interval: 60, amount: '', times: '8' }, EMPTY_FIELDS]);
  // 120 seconds isn't among the form's choices, so the shortest one, 10, is taken.
  expect(followedFields({ order: orderWith({ interval: 120, total_times: 8 }) }).sides.buy).toMatchObject({
    interval: 10,
    times: '8',
  });
});

// 100 / 3 is cut after eight decimals, and a piece of zero leaves the field empty instead of
// filling in "0".
test.each([
  ['0.3', 3, '0.1'],
  ['100', 3, '33.33333333'],
  ['0', 3, ''],
])('an order of %s in %s pieces moves with its owner, piece by piece', (total_volume, total_times, amount) => {
  const order = orderWith({ side: 'buy', total_volume, total_times });
  expect(followedFields({ order, copyType: 'migrate_reopen' }).sides.buy.amount).toBe(amount);
});

// 3 of 8 pieces are 37.50%, and 300 USDT for 0.005 BTC makes an average price of 60000. With
// nothing traded there is no average at all.
test.each([
  [
    { traded: '0', investment: '0', traded_count: 0 },
    { completion: '0%', averagePrice: undefined },
  ],
  [
    { traded_count: 3, total_times: 8 },
    { completion: '37.50%', averagePrice: 60_000, givenCoin: 'USDT' },
  ],
  // A sale gives the base coin and gets the quote coin.
  [
    { side: 'sell', investment: '0.005', traded: '300' },
    { averagePrice: 60_000, givenCoin: 'BTC', gotCoin: 'USDT' },
  ],
])('how far an order is with %o', (data, progress) => {
  expect(progressOf(orderWith(data) as TwapOrder)).toMatchObject(progress);
});
