import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { daysOfBuys, type RecurringBuy } from './recurringBot';

test.each([
  ['49.99', '86400', 0],
  ['50', '86400', 1],
  ['350', '86400', 7],
  ['351', '86400', 8],
  // One more buy of this week's kind pays for the week.
  ['50', '604800', 7],
  ['120', '3600', 1],
])('%s USDT pay for buys of 50 every %s seconds through %s days', (available, interval, days) => {
  const record = changedBot(SERVER_BOTS.enhanced_aip, { portfolio: [{ base: 'BTC', interval, per_volume: '50' }] });
  expect(daysOfBuys(TradeUtils.convertToExchangeOrder(record) as RecurringBuy, available)).toBe(days);
});
