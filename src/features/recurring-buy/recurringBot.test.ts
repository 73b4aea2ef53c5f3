/*
 * Checks the sums on recurring buys: how many were made, how many days a balance lasts, and how a
 * period is put in words. Each case changes a server fixture and sends it through the order
 * conversion, so the reading of the wire fields is tested along with the arithmetic.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { type AnyRecurringBuy, buyCountOf, daysOfBuys, type RecurringBuy } from './recurringBot';
import { frequencyOf } from './recurringFacts';

const botWith = (interval: string, per_volume: string) =>
  TradeUtils.convertToExchangeOrder(
    changedBot(SERVER_BOTS.enhanced_aip, { portfolio: [{ base: 'BTC', interval, per_volume }] }),
  ) as RecurringBuy;

const CREATED = Date.UTC(2026, 2, 7);
const DAY = 86_400_000;

test.each([
  ['tells 0', { order_count: 0 }, {}, 0],
  ['tells 12', { order_count: '12' }, {}, 12],
  ['tells nothing', {}, {}, 4],
  ['tells nothing, and it waits for its start', {}, { status: 'condition_lock' }, 0],
  ['tells nothing, and it began a day later', {}, { trigger_time: CREATED + DAY }, 3],
])('the number of its buys, where the record %s', (_, coin, bot, count) => {
  const portfolio = [{ base: 'BTC', interval: '86400', per_volume: '50', ...coin }];
  // The bot ended 3.5 days after its creation. Its first buy falls on the start itself, so daily
  // buys number ceil(3.5) = 4; a start one day later leaves ceil(2.5) = 3.
  const times = { create_time: CREATED, close_time: CREATED + 3.5 * DAY, status: 'canceled' } as const;
  const record = changedBot(SERVER_BOTS.enhanced_aip, { portfolio, ...bot }, times);
  expect(buyCountOf(TradeUtils.convertToExchangeOrder(record) as RecurringBuy)).toBe(count);
});

test.each([
  ['49.99', '86400', 0],
  ['50', '86400', 1],
  ['350', '86400', 7],
  ['351', '86400', 8],
  // One buy pays for the whole week.
  ['50', '604800', 7],
  ['120', '3600', 1],
])('%s USDT pay for buys of 50 every %s seconds through %s days', (available, interval, days) => {
  expect(daysOfBuys(botWith(interval, '50'), available)).toBe(days);
});

test('a balance lasts for fewer days when other bots spend from it, too', () => {
  const daily = botWith('86400', '50');
  // Both bots spend 50 a day, so 700 lasts 7 days instead of 14.
  expect(daysOfBuys(daily, '700', [botWith('86400', '50')])).toBe(7);
  // This bot spends 50 a day, and the other one 350 every two weeks, which is 25 a day.
  expect(daysOfBuys(daily, '750', [botWith('1209600', '350')])).toBe(10);
});

test.each([
  ['86400', 'order_detail_period_day'],
  ['21600', '6grid_order_lasting_hour 0grid_order_lasting_minute'],
  ['0', '--'],
])('an older one that buys every %s seconds says so', (interval, text) => {
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.aip, { interval })) as AnyRecurringBuy;
  expect(frequencyOf(bot, (key) => key)).toBe(text);
});
