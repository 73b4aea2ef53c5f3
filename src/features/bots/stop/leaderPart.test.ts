/*
 * Checks `leaderPart` with one grid bot, converted from a server record, and three pairs of ratio
 * and worth.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { leaderPart } from './leaderPart';

const grid = (share_ratio: string | undefined) => {
  const record = SERVER_BOTS.gridV4;
  // The ratio goes in before the conversion, so the cases also depend on `convertToExchangeOrder`
  // keeping it.
  const bot = TradeUtils.convertToExchangeOrder({
    ...record,
    qv_order_data: { ...record.qv_order_data, share_ratio },
  }) as BotOrder<'grid_v4'>;
  // With a cost of 1000, a worth of 1200 is a gain of 200, and a tenth of that is 20.
  return { ...bot, exchangeGridV4Order: { ...bot.exchangeGridV4Order, totalCost: 1000 } };
};

it.each([
  ['a tenth of its gain', '0.1', 1200, '20'],
  ['nothing of a loss', '0.1', 900, '0'],
  ['nothing of a bot that is no copy', undefined, 1200, '0'],
])('whoever runs the original gets %s', (_what, ratio, worth, part) => {
  expect(String(leaderPart(grid(ratio), new SafeDecimal(worth)))).toBe(part);
});
