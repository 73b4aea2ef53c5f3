/*
 * Checks when a recurring buy acts next and how that is told. nextBuyAt is tried with bare plans
 * first; then whole orders go through nextTradeOf, nextBuyText and nextInterestText, with the
 * current time passed in, so no test waits or depends on the clock. The choice of a start hour
 * runs in a process of its own, because it depends on the time zone. The last cases turn periods
 * into texts.
 */
import { execFileSync } from 'node:child_process';
import { DAY, HOUR, MINUTE, SECOND } from '@/lib/common/durations';
import { serverBot } from '../../trade/fixtures';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { orderOf } from '../../trade/profit/testing';
import { nextTradeOf } from '../nextTrade';
import { $st } from '../testing';
import { nextBuyText, nextInterestText } from './nextBuy';
import { DCATradingUtils, transferToAipDuration } from './periods';
import { nextBuyAt } from './wireBuyTimes';

/**
 * Months count from zero, so this is 7 March 2026, 22:30 UTC. The expected times are offsets from
 * it in milliseconds.
 */
const CREATED = Date.UTC(2026, 2, 7, 22, 30);

// Buys fall on whole periods after the first buy, else after the chosen start, else after the
// creation. With a first buy at 5 ms and a day and an hour passed, the buys at 5 ms and at a day
// and 5 ms are over, so the next is at two days and 5 ms. A buy due at this very moment counts as
// done. The month is 30 days: after 31 days the next buy is on day 60.
test.each([
  ['is a whole period after the first one', { firstBuyAt: CREATED + 5 }, DAY + HOUR, 2 * DAY + 5],
  ['at its very time is through', { firstBuyAt: CREATED }, DAY, 2 * DAY],
  ['counts from the chosen start', { startAt: CREATED + 3 * HOUR }, DAY, DAY + 3 * HOUR],
  ['is the start until that has come', { startAt: CREATED + 3 * HOUR }, HOUR, 3 * HOUR],
  ['counts from the beginning when the first one was left out', {}, HOUR, DAY],
  ['keeps to the first one with a period of a month', { interval: 2_592_000, firstBuyAt: CREATED }, 31 * DAY, 60 * DAY],
  ['is the same for a phone that is behind', { firstBuyAt: CREATED }, -DAY, 0],
])('the next buy %s', (_, plan, passed, due) => {
  expect(nextBuyAt({ interval: 86_400, createdAt: CREATED, ...plan }, CREATED + passed) - CREATED).toBe(due);
});

// On 8 March 2026 clocks in New York go from 2:00 to 3:00, on 1 November from 2:00 back to 1:00.
test('a chosen hour is the next one that clocks show there, also when they change overnight', () => {
  // The second start is 23 hours and 10 minutes away: adding 24 hours to 10:30 would land on 11:30
  // once the clocks have changed. That row also expects a time only ten minutes ahead to move to
  // the next day, while one twenty minutes ahead is kept.
  const cases: [now: string, hour: number, minute: number, start: string][] = [
    ['2026-03-07T10:20-05:00', 11, 0, '2026-03-07T11:00-05:00'],
    ['2026-03-07T10:20-05:00', 10, 30, '2026-03-08T10:30-04:00'],
    ['2026-03-07T23:40-05:00', 0, 0, '2026-03-08T00:00-05:00'],
    ['2026-10-31T21:00-04:00', 9, 0, '2026-11-01T09:00-05:00'],
    ['2026-12-31T23:59-05:00', 8, 15, '2027-01-01T08:15-05:00'],
  ];
  const script = `import { startTimeAt } from './src/lib/bot-trading/recurringBuy/startTime.ts';
    const cases = ${JSON.stringify(cases)};
    console.log(JSON.stringify(cases.map(([now, hour, minute]) => startTimeAt(hour, minute, Date.parse(now)))));`;
  // Keeps the other variables, as the child process needs them, PATH among them, to find node.
  const env = { ...process.env, TZ: 'America/New_York' };
  // The zone is set before the child starts, so the test runner's own zone stays as it is. The
  // import in the script is relative, so the tests must run from the root of the project.
  const told = execFileSync('node', ['--import', 'tsx', '--input-type=module', '-e', script], {
    env,
    encoding: 'utf8',
  });
  expect(JSON.parse(told)).toEqual(cases.map(([, , , start]) => Date.parse(start)));
});

type RecurringBuy = OrderOf<'enhanced_aip'>;
const RECORD = { base: 'BTC', quote: 'USDT', create_time: CREATED, status: 'open' } as const;

/**
 * The changes go to three levels: the coin in the portfolio, the bot around it, and the record
 * around both. Unchanged, it buys for 15 USDT every 600 seconds.
 */
const recurringBuy = (coin: object, bot: object = {}, record: object = {}) =>
  orderOf(
    serverBot(
      'enhanced_aip',
      { status: 'running', portfolio: [{ base: 'BTC', interval: '600', per_volume: '15', ...coin }], ...bot },
      { ...RECORD, ...record },
    ),
  ) as RecurringBuy;

// The largest unit that fits is cut down to a whole number: 9 minutes 59 seconds read as 09
// minutes. A part of a second counts as a full one, so half a second reads 01 and not 00.
test.each([
  ['right after its start', recurringBuy({}), 0, '10 grid_order_lasting_minute'],
  ['a second later', recurringBuy({}), SECOND, '09 grid_order_lasting_minute'],
  ['in its last minute', recurringBuy({}), 10 * MINUTE - 59 * SECOND, '59 grid_order_lasting_second'],
  ['in its last second', recurringBuy({}), 10 * MINUTE - SECOND / 2, '01 grid_order_lasting_second'],
  [
    'a day and an hour after the first buy',
    recurringBuy({ interval: 86400, first_trade_time: CREATED }),
    25 * HOUR,
    '23 grid_order_lasting_hour',
  ],
  [
    'while it waits for its start',
    recurringBuy({}, { status: 'condition_lock', trigger_time: CREATED + 2 * DAY }),
    0,
    '02 grid_order_lasting_day',
  ],
])('a recurring buy tells how long it waits %s', (_, order, passed, time) => {
  expect(nextBuyText(order, CREATED + passed, $st)).toBe(`aip_transaction_next_interval ${time} 15 USDT BTC`);
});

test('with another period it tells when that would buy, and a stopped one tells nothing', () => {
  const order = recurringBuy({ first_trade_time: CREATED });
  // The period passed in replaces the order's own 600 seconds, but the count still starts at the
  // first buy.
  expect(nextTradeOf(order, CREATED + HOUR, 14_400)).toBe(CREATED + 4 * HOUR);
  // The record's status decides here: the bot inside it still says "running".
  expect(nextBuyText(recurringBuy({}, {}, { status: 'canceled' }), CREATED, $st)).toBe('--');
});

test('the older kinds count from what their records tell', () => {
  // last_invest_time is in seconds, unlike the other times here. The extra minute shows that the
  // next buy counts from the last one: an hour after it is 2:01 after the creation, not 2:00.
  const sliced = { interval: '3600', traded_count: 2, last_invest_time: (CREATED + HOUR + MINUTE) / 1000 };
  const [aip, twap] = (['aip', 'twap'] as const).map((type) => orderOf(serverBot(type, sliced, RECORD)));
  expect(nextTradeOf(aip as OrderOf<'aip'>, CREATED + 90 * MINUTE)).toBe(CREATED + 2 * HOUR + MINUTE);
  expect(nextTradeOf(twap as OrderOf<'twap'>, CREATED + 90 * MINUTE)).toBe(CREATED + 2 * HOUR + MINUTE);
});

// A year has 8760 hours, so 8.76 BTC at 0.05 a year earns 0.438 / 8760 = 0.00005 in an hour. On
// the full hour the wait is 60 minutes and not 0, and tiny sums are written without an exponent.
test.each([
  [0, 60, '8.76', '0.00005'],
  [59, 1, '0.000876', '0.000000005'],
])('%i minutes after the hour, interest comes in %i', (minute, left, staking_amount, interest) => {
  const order = recurringBuy({ staking_amount }, { staking_apr: '0.05' });
  expect(nextInterestText(order, Date.UTC(2026, 2, 8, 10, minute), $st)).toBe(
    `enhanced_aip_staking_next_interest_content ${left} grid_order_lasting_minute ${interest} BTC`,
  );
});

// The two texts have different gaps: 7200 seconds and 45 days have a duration but no period name,
// and 30 days are a month only as a period.
test.each([
  [30, '', ''],
  [600, '10strateg_min 10', 'order_detail_period_min'],
  [3600, 'strateg_hour 1', 'order_detail_period_hour 1'],
  [7200, '2strateg_hour 2', ''],
  [1_209_600, '2strateg_week 2', 'order_detail_period_week 2'],
  [2_592_000, '30strateg_day 30', 'order_detail_period_month'],
  [45 * 86_400, '45strateg_day 45', ''],
])('%i seconds as texts', (seconds, duration, period) => {
  expect(transferToAipDuration(seconds, $st)).toBe(duration);
  expect(DCATradingUtils.getPeriodStr($st, seconds)).toBe(period);
});
