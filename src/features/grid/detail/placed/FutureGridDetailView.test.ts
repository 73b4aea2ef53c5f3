/*
 * Checks the margin and the closing amount of a futures grid on bots made from a shared fixture
 * with a few fields replaced.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { marginOf, openBaseOf } from './FutureGridDetailView';

const gridOf = (data: object) =>
  convertToExchangeOrder(changedBot(SERVER_BOTS.gridFuture, data)) as OrderOf<'gridFuture'>;

test('the margin of an older futures grid is what it was given, with its profit and without its fees', () => {
  // The total is 1000 - 2 - 3 + 15 = 1010, and the free part is 1010 - 500 - 300 = 210.
  const { total, rest } = marginOf(
    gridOf({
      init_quote_amount: '1000',
      swap_fee_total: '2',
      future_fee_total: '3',
      realized_profit: '15',
      init_margin: '500',
      locked_margin: '300',
    }),
  );
  expect([total.toString(), rest.toString()]).toEqual(['1010', '210']);
});

test.each([
  ['long', '0.1'],
  ['short', '0.3'],
])('a %s one still closes %s with its orders', (trend, amount) => {
  // Only the first row has a sell, so a long grid closes 0.1. A short one closes with both buys,
  // 0.1 + 0.2, which must give exactly 0.3 and so needs decimal arithmetic.
  const ladder = [
    { number: 1, buyInfo: { price: '100', quantity: '0.1' }, sellInfo: { price: '101', quantity: '0.1' } },
    { number: 2, buyInfo: { price: '99', quantity: '0.2' } },
  ];
  expect(openBaseOf(gridOf({ trend }), ladder).toString()).toBe(amount);
});
