/*
 * Checks that gridKind names a futures grid by the trend in its order.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { gridKind } from './kind';

test.each([
  ['long', 'bot_name_future_long'],
  ['short', 'bot_name_future_short'],
])('a futures grid is named by its direction: %s', (trend, name) => {
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.gridFuture, { trend })) as OrderOf<'gridFuture'>;
  // The entry's nameOf is optional; if it were missing, the result would be undefined and the test
  // would fail.
  expect(gridKind.orders[bot.orderType].nameOf?.(bot)).toBe(name);
});
