/*
 * Runs a `CandleSeries` on a fake clock, with a test server for the history and a test socket for
 * live candles. Each candle opens at the number of its minute, so opening prices alone show which
 * candles the series holds and whether one is absent. The series is new for each test, but the
 * socket manager is global and outlives it.
 */
import { MINUTE_IN_SECONDS } from '@/lib/common/durations';
import { installTestDependency, queryOf, TestServer } from '../common/testing';
import { TestSocket } from '../common/testSockets';
import { CandleSeries } from './CandleSeries';
import { getGlobalQuotationSocketMgr } from './QuotationSocketMgr';

const LISTED = 1_700_000_040;
const PAIR = { market: 'zorvik.v2', base: 'BTC', quote: 'USDT', interval: '1m' } as const;

let isDown = false;
let server: TestServer;
let series: CandleSeries;

const second = () => Math.floor(Date.now() / 1000);
const minute = (time = second()) => Math.floor((time - LISTED) / MINUTE_IN_SECONDS);
/**
 * Candle of the test exchange: one for each minute since the pair was listed. The opening price is the number of that
 * minute.
 */
const candleAt = (index: number, close = index) => {
  const date = LISTED + index * MINUTE_IN_SECONDS;
  return { date, open: index, high: close, low: index, close, volume: 1 };
};
const live = (index: number, close = index) => {
  const { date, open, high, low } = candleAt(index, close);
  TestSocket.latest.push('kline', [
    { e: PAIR.market, b: 'BTC', q: 'USDT', i: '1m', t: date, o: open, h: high, l: low, c: close, v: 1 },
  ]);
};
const shown = () => (series.state.value.candles ?? []).map(({ open }) => open);
/**
 * True for an empty list too, so the tests check the last candle next to it.
 */
const isWithoutHoles = () => shown().every((open, index, all) => open === (all[0] ?? 0) + index);
const wait = (ms: number) => jest.advanceTimersByTimeAsync(ms);

async function connect(): Promise<void> {
  await wait(1);
  if (TestSocket.latest.readyState === TestSocket.CONNECTING) TestSocket.latest.accept();
}

beforeEach(async () => {
  // With 1200 minutes of history, the first load of 500 starts at 700, and two earlier loads reach
  // 200 and then 0.
  jest.useFakeTimers({ now: (LISTED + 1200 * MINUTE_IN_SECONDS) * 1000 });
  installTestDependency();
  isDown = false;
  server = new TestServer((request) => {
    const [start, end] = [queryOf(request).start, queryOf(request).end].map(Number);
    if (isDown) return { status: 502 };
    // The start is rounded up and the end down, both ends included: minutes 700 to 1200 give 501
    // candles. Nothing lies before minute 0 or after the current minute.
    const first = Math.max(0, Math.ceil(((start ?? 0) - LISTED) / MINUTE_IN_SECONDS));
    const last = Math.min(minute(), minute(end));
    const history_price = Array.from({ length: Math.max(0, last - first + 1) }, (_, n) => candleAt(first + n));
    return { body: { history_price, pre_has_more: first > 0 } };
  });
  if (TestSocket.all.length === 0) TestSocket.install();
  getGlobalQuotationSocketMgr().onAppStateChanged(false);
  series = new CandleSeries(PAIR);
});
afterEach(async () => {
  getGlobalQuotationSocketMgr().onAppStateChanged(true);
  await wait(1000);
  jest.useRealTimers();
});

test('history and what happens now are one list, and dragging back makes it longer until it ends', async () => {
  const following = series.follow();
  await connect();
  // The server's close for this candle is 1200, so the 1300 expected below shows that the live
  // value wins.
  live(1200, 1300);
  await wait(10);
  expect([shown().at(0), shown().at(-1), isWithoutHoles()]).toEqual([700, 1200, true]);
  expect(series.state.value.candles?.at(-1)?.close).toBe(1300);
  const [first] = series.state.value.candles ?? [];
  live(1200, 1250);
  live(1201);
  expect(series.state.value.candles?.slice(-2).map(({ close }) => close)).toEqual([1250, 1201]);
  expect(series.state.value.candles?.[0]).toBe(first);

  series.loadEarlier();
  // Ignored while the first call awaits its answer: two requests in all, with the one from
  // `follow`.
  series.loadEarlier();
  await wait(10);
  expect([shown().at(0), server.requests.length]).toEqual([200, 2]);
  series.loadEarlier();
  await wait(10);
  series.loadEarlier();
  await wait(10);
  expect([shown().at(0), shown().at(-1), isWithoutHoles(), series.state.value.hasEarlier]).toEqual([
    0,
    1201,
    true,
    false,
  ]);
  expect(server.requests).toHaveLength(3);
  following.unsubscribe();
});

test('what happened while the connection was away is filled in, once', async () => {
  const following = series.follow();
  await connect();
  live(1200);
  await wait(10);
  TestSocket.latest.end();
  await wait(150);
  await connect();
  // Candle 1200 is the last known one, so its arrival proves that nothing was missed, and no
  // request follows.
  live(1200, 1210);
  await wait(1000);
  expect([server.requests.length, series.state.value.revision]).toEqual([1, 0]);

  TestSocket.latest.end();
  await wait(5 * MINUTE_IN_SECONDS * 1000);
  await connect();
  live(minute());
  // Arrives while the request set off by the line before is still open, so it starts no second
  // one.
  live(minute());
  await wait(10);
  expect([shown().at(-1), isWithoutHoles(), server.requests.length]).toEqual([minute(), true, 2]);
  // Candle 1205 came live, which made 502 candles; the answer makes them 506, more than one extra,
  // so it counts as a jump.
  expect(series.state.value.revision).toBe(1);
  following.unsubscribe();
});

test('a page that returns after long begins anew, after a moment it goes on', async () => {
  series.follow().unsubscribe();
  let following = series.follow();
  await wait(10);
  following.unsubscribe();
  await wait(3 * MINUTE_IN_SECONDS * 1000);
  following = series.follow();
  await wait(10);
  expect([shown().at(0), shown().at(-1), isWithoutHoles()]).toEqual([700, 1203, true]);
  following.unsubscribe();
  // Moves the clock without firing timers. The last known candle, 1203, is now older than one load
  // of 500 minutes reaches, so the answer replaces the list instead of extending it.
  jest.setSystemTime(Date.now() + 2000 * MINUTE_IN_SECONDS * 1000);
  following = series.follow();
  await wait(10);
  expect([shown().at(-1), isWithoutHoles(), series.state.value.hasEarlier]).toEqual([3203, true, true]);
  expect(shown().length).toBeLessThan(600);
  following.unsubscribe();
});

test('a service that is down is told, asked again, and asked at once on request', async () => {
  isDown = true;
  const following = series.follow();
  expect(series.state.value).toMatchObject({ hasFailed: false });
  await wait(5000);
  expect(series.state.value).toMatchObject({ hasFailed: true });
  isDown = false;
  // Drops the pending attempt and asks at once, so 10 ms are enough. Only about 5 seconds have
  // passed, so the newest candle is still 1200.
  series.retry();
  await wait(10);
  expect([shown().at(-1), series.state.value.hasFailed]).toEqual([1200, false]);
  following.unsubscribe();
});
