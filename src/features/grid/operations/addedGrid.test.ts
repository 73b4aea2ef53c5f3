/*
 * Converts a server record with tiny prices and reads its range back, so that lost digits or an
 * exponent such as 2.5e-7 would show.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { rangeOf } from './GridAddPositionSheet';

it('a grid that gets more money keeps its prices, also of coins that cost next to nothing', () => {
  const range = { top: '0.00000025', bottom: '0.00000012', row: 8 };
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.gridV4, range));
  expect(rangeOf(bot as OrderOf<'gridV4'>)).toEqual({ ...range, row: '8' });
});
