/*
 * Checks the loading of candle history page by page, and the figures that are polled while
 * somebody watches them. A `TestServer` stands in for the network: it answers from a function and
 * keeps its requests, so the tests can count questions as well as compare results. The history
 * tests share one imagined market that begins at `FIRST`. The polling tests run on fake timers,
 * and time passes there only when a test advances it.
 */
import { firstValueFrom, of } from 'rxjs';
import { MINUTE_IN_SECONDS } from '@/lib/common/durations';
import type { TradingToken } from '../common/dependency';
import { installTestDependency, queryOf, TestServer } from '../common/testing';
import { CMFundingRatePublish$, FundingRatePublish$ } from './fundingRates';
import { QuotationService } from './QuotationService';
import { SFIndexMgr } from './SFIndexMgr';

/**
 * A whole multiple of 60, so dates rounded to full minutes in `serve` fall exactly on FIRST + n *
 * 60.
 */
const FIRST = 1_700_000_040;

beforeEach(() => installTestDependency());

describe('candle history', () => {
  /** Answers one candle a minute since FIRST, at most 1,000 for each request. */
  const serve = (answer = (params: { start: number; end: number }) => params) =>
    new TestServer((request) => {
      const { start, end } = queryOf(request);
      const span = answer({ start: Number(start), end: Number(end) });
      // Rounds up to the next full minute, but not to before the market began.
      const from = Math.max(FIRST, Math.ceil(span.start / MINUTE_IN_SECONDS) * MINUTE_IN_SECONDS);
      // Both ends count, hence the + 1: a span of 500 minutes holds 501 candles. A span that ends
      // before `from` gives none.
      const dates = Array.from(
        { length: Math.max(0, Math.floor((span.end - from) / MINUTE_IN_SECONDS) + 1) },
        (_, n) => from + n * MINUTE_IN_SECONDS,
      );
      const history_price = dates.map((date) => ({ date, open: 1, high: 1, low: 1, close: 1, volume: 1 }));
      return { body: { history_price, pre_has_more: from > FIRST } };
    });
  const load = (minutes: number, before = 0) => {
    // Seconds become milliseconds here. With `before` at 0 the market holds 2501 candles up to
    // `end`, both ends included.
    const end = (FIRST + 2500 * MINUTE_IN_SECONDS - before * MINUTE_IN_SECONDS) * 1000;
    const pair = { base: 'BTC', quote: 'USDT', interval: '1m' } as const;
    return firstValueFrom(
      QuotationService.getKlineData({ ...pair, start: end - minutes * MINUTE_IN_SECONDS * 1000, end }),
    );
  };

  // One page spans 1000 minutes, and each page shares its last candle with the page after it,
  // where it is dropped. So 1800 minutes give 1001 + 800 = 1801 candles. For 9000 minutes the
  // pages bring 1001, 1000 and 500 new candles, and the third reaches `FIRST`, which ends the
  // loading.
  test.each([
    [500, 1, 501, true],
    [1800, 2, 1801, true],
    [9000, 3, 2501, false],
  ])('%i minutes take %i questions', async (minutes, questions, candles, hasMore) => {
    const server = serve();
    const history = await load(minutes);
    expect(server.requests).toHaveLength(questions);
    expect(history.hasMore).toBe(hasMore);
    expect(history.data).toHaveLength(candles);
    expect(
      history.data.every(({ date }, index, { [index - 1]: last }) => !last || date === last.date + MINUTE_IN_SECONDS),
    ).toBe(true);
  });

  test('a service that only repeats itself is not asked for ever', async () => {
    // Whatever is asked, the same 101 candles come back with a claim that older ones exist. The
    // second answer holds nothing older than the first, and that ends the loading in spite of the
    // claim.
    const server = serve(() => ({ start: FIRST + 2400 * MINUTE_IN_SECONDS, end: FIRST + 2500 * MINUTE_IN_SECONDS }));
    expect((await load(2000)).data).toHaveLength(101);
    expect(server.requests).toHaveLength(2);
  });

  test('a candle needs only its date and closing price', async () => {
    const whole = { date: FIRST + 180, open: 3, high: 9, low: 1, close: 5, volume: 7 };
    // A missing open is taken from the close, and high and low from the larger and smaller of the
    // two: open 3 and close 2 give 3 and 2. The third entry has no close and the fourth no date,
    // so both are dropped.
    const history_price = [
      { date: FIRST, close: '2' },
      { date: FIRST + 60, open: 3, close: 2, volume: null },
      { date: FIRST + 120, open: 3 },
      { close: 3 },
      whole,
    ];
    new TestServer(() => ({ body: { history_price } }));
    expect((await load(2500)).data.map(({ time, ...candle }) => candle)).toEqual([
      { date: FIRST, open: 2, high: 2, low: 2, close: 2, volume: 0 },
      { date: FIRST + 60, open: 3, high: 3, low: 2, close: 2, volume: 0 },
      whole,
    ]);
  });
});

describe('polled figures', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('two screens on the funding rates cause one question every half minute', async () => {
    // The `null` in front has to be skipped, or the first rate would have no `base` and
    // `undefined` would turn up in `seen`.
    const server = new TestServer(({ url }) => ({
      body: { code: 0, data: [null, { base: url?.includes('coin') ? 'CM' : 'U', last_funding_fee_rate: '0.1' }] },
    }));
    const seen: unknown[] = [];
    const screens = [FundingRatePublish$, FundingRatePublish$].map((rates) =>
      rates.subscribe(([rate]) => seen.push(rate?.base)),
    );
    await jest.advanceTimersByTimeAsync(60_000);
    // The questions fall at 0, 30 and 60 seconds. Without sharing, two screens would cause twice
    // as many.
    expect(server.requests).toHaveLength(3);
    for (const screen of screens) screen.unsubscribe();
    await jest.advanceTimersByTimeAsync(60_000);
    expect(server.requests).toHaveLength(3);
    const coinMargined = CMFundingRatePublish$.subscribe(([rate]) => seen.push(rate?.base));
    await jest.advanceTimersByTimeAsync(1);
    coinMargined.unsubscribe();
    expect(new Set(seen)).toEqual(new Set(['U', 'CM']));
  });

  test('dual indexes are asked for together, for the pairs watched at the time', async () => {
    const tokens = { id: 'user', tradingToken: 't', awsToken: 'a', apiSecret: 's' };
    installTestDependency({ getTradingToken: () => of(tokens as TradingToken) });
    const server = new TestServer((request) => ({
      body: {
        code: 0,
        data: {
          indexes: queryOf(request)
            .base_quote?.split(',')
            .map((name) => ({ base: name.split('_')[0], quote: 'USDT' })),
        },
      },
    }));
    const asked = () => queryOf(server.requests.at(-1) ?? {}).base_quote;
    const seen: unknown[] = [];
    const { instance } = SFIndexMgr;
    const btc = instance.observerCoins(['BTC_USDT']).subscribe((list) => seen.push(list.map(({ base }) => base)));
    const both = instance.observerCoins(['BTC_USDT', 'ETH_USDT']).subscribe();
    await jest.advanceTimersByTimeAsync(1);
    // Both watchers came within the same turn, so one question covers them, and BTC_USDT is in it
    // once. The first watcher still gets its own pair alone.
    expect(asked()).toBe('BTC_USDT,ETH_USDT');
    expect(seen).toEqual([['BTC']]);
    both.unsubscribe();
    await jest.advanceTimersByTimeAsync(5000);
    // The list of pairs is made anew for each question, so ETH_USDT is gone from the next one
    // after its watcher has left.
    expect(asked()).toBe('BTC_USDT');
    btc.unsubscribe();
  });
});
