/*
 * Pins down where windows of days begin and end, when today's profit is hidden, and which candles
 * a chart of profits gets. Local cases run in the test's own process, while the last test runs the
 * module in child processes under two time zones and reads the printed JSON.
 */
import { execFileSync } from 'node:child_process';
import { getStatTimeRange, willHiddenTodayPnl } from './statWindows';

const at = (day: number, hour = 0) => new Date(2026, 2, day, hour).getTime();
const days = ({ beginTime, endTime }: ReturnType<typeof getStatTimeRange>) => [beginTime * 1000, endTime * 1000];

it('whole days of the phone, also over the night on which clocks change', () => {
  expect(days(getStatTimeRange('7days', at(10, 15)))).toEqual([at(3), at(10)]);
  expect(days(getStatTimeRange('30days', at(31, 15)))).toEqual([at(1), at(31)]);
  // The end lies an hour before the beginning, yet the window covers the whole 1st, because both
  // are cut to midnight and the end moves on a day.
  const oneDay = { beginTime: new Date(at(1, 9)), endTime: new Date(at(1, 8)) };
  expect(days(getStatTimeRange(oneDay, at(10)))).toEqual([at(1), at(2)]);
});

it("today's profit isn't told in the first hour of the day", () => {
  expect([at(10) - 1, at(10), at(10) + 1_800_000, at(10, 1)].map(willHiddenTodayPnl)).toEqual([
    false,
    true,
    true,
    false,
  ]);
});

// The time zone holds for a whole process, so each place needs a process of its own.
it.each(['America/Los_Angeles', 'Asia/Tokyo'])('in %s, profits are compared with the prices of the same days', (TZ) => {
  // Candles of the 3rd to the 7th, opening at midnight UTC.
  const candles = [50, 100, 110, 95, 500].map((open, index) => ({
    time: Date.UTC(2026, 2, 3 + index),
    open,
    close: open + 10,
  }));
  // Profits carry the end of their day, so `midnight(5)` stands for the 4th.
  const script = `import { candleSpan, chartCandles, getStatTimeRange } from './src/lib/futures/statistics/statWindows.ts';
    const midnight = (day) => new Date(2026, 2, day).getTime();
    const rates = (...ends) => chartCandles(${JSON.stringify(candles)}, ...ends).map(({ rate }) => rate);
    const { start, end } = candleSpan(getStatTimeRange('7days', midnight(10) + 1));
    const told = [rates(midnight(5), midnight(7)), rates(midnight(15), midnight(16)), rates(), new Date(start), new Date(end)];
    console.log(JSON.stringify(told));`;
  const told = execFileSync('node', ['--import', 'tsx', '--input-type=module', '-e', script], {
    env: { ...process.env, TZ },
    encoding: 'utf8',
  });
  // Changes of the price from the 4th to the 6th.
  const rates = [0.1, 0.2, 0.05];
  // The 4th opens at 100, and closes of 110, 120 and 105 give these rates; without a candle for
  // the 14th, or without ends, the list is empty.
  expect(JSON.parse(told)).toEqual([rates, [], [], '2026-03-03T00:00:00.000Z', '2026-03-09T00:00:00.000Z']);
});
