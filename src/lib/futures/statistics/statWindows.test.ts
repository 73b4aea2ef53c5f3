import { chartCandles, getStatTimeRange, willHiddenTodayPnl } from './statWindows';

const at = (day: number, hour = 0) => new Date(2026, 2, day, hour).getTime();
const days = ({ beginTime, endTime }: ReturnType<typeof getStatTimeRange>) => [beginTime * 1000, endTime * 1000];

it('whole days of the phone, also over the night on which clocks change', () => {
  expect(days(getStatTimeRange('7days', at(10, 15)))).toEqual([at(3), at(10)]);
  expect(days(getStatTimeRange('30days', at(31, 15)))).toEqual([at(1), at(31)]);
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

it('prices are compared with the profits of the same days', () => {
  const candle = (day: number, open: number, close: number) => ({
    time: at(day, 3),
    date: at(day, 3) / 1000,
    open,
    close,
    high: close,
    low: open,
    volume: 1,
  });
  const candles = [candle(3, 50, 100), candle(4, 100, 110), candle(5, 110, 95), candle(6, 95, 500)];
  const rates = (from?: number, to = from) => chartCandles(candles, from, to).map(({ rate }) => rate);
  expect(rates(at(4), at(5))).toEqual([0.1, -0.05]);
  expect([rates(at(9)), rates()]).toEqual([[], []]);
});
