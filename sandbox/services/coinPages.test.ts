/*
 * Tests, over HTTP, what the pages about coins and accounts ask for: candles, price lines, coin
 * facts, banners, balance history and nicknames. One sandbox serves all the tests and isn't reset
 * between them, so prices and accounts of one test are still there in the next. Accounts therefore
 * need emails of their own, and a test that relies on a price has to set it.
 */
import { HOUR_IN_SECONDS } from '@/lib/common/durations';
import { KLINE_INTERVALS, type KlineInterval } from '@/lib/quotation/wire';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command, send, withCommonQuery } from '../testClient';
import { SECONDS } from '../trading/candles';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
afterAll(() => sandbox.close());

const get = (path: string, headers = {}) => call(sandbox, path, { method: 'GET', headers });

/** Asks for the candles that end before a time (s), as the chart does when somebody drags it back. */
async function page(interval: KlineInterval, end: number): Promise<{ dates: number[]; hasMore: boolean }> {
  // A page spans 300 candles: at 60 seconds each, it starts 18,000 seconds before its end.
  const start = end - 300 * SECONDS[interval];
  const query = `market=zorvik.v2&base=ETH&quote=USDT&interval=${interval}&start=${start}&end=${end}`;
  const answer = await send(sandbox, withCommonQuery(`/kline/query_unite_candle_data?${query}`), { method: 'GET' });
  const { history_price, pre_has_more } = JSON.parse(answer);
  return { dates: history_price.map(({ date }: { date: number }) => date), hasMore: pre_has_more };
}

test.each(KLINE_INTERVALS)('older pages of %s candles join without a gap, back to the listing', async (interval) => {
  const now = Math.floor(Date.now() / 1000);
  const latest = await page(interval, now);
  // Ends one second before the oldest candle at hand, so that this candle isn't fetched twice. If
  // the first page already reaches the listing, there is nothing older to ask for.
  const older = latest.hasMore ? await page(interval, (latest.dates[0] ?? 0) - 1) : { dates: [], hasMore: false };
  const dates = [...older.dates, ...latest.dates];
  expect(dates.length).toBeGreaterThan(5);
  // Candles are dated by their start, so the newest one may be up to a whole interval old.
  expect(now - (dates.at(-1) ?? 0)).toBeLessThan(SECONDS[interval] + 1);
  // Collects the distinct steps between neighbours. Exactly one step, of the interval's length,
  // may remain: a gap would add a larger one, and a repeated candle a zero.
  expect(new Set(dates.slice(1).map((date, index) => date - (dates[index] ?? 0)))).toEqual(
    new Set([SECONDS[interval]]),
  );
  // The listing lies 2400 days back. Daily candles fill a page with 300 days, so more are left,
  // while candles of eight days or longer cover the whole time with one page.
  expect(latest.hasMore).toBe(300 * SECONDS[interval] < 2400 * 24 * HOUR_IN_SECONDS);
});

test('a price line leads from a week ago to the present price', async () => {
  await command(sandbox, 'prices', { symbol: 'ETH/USDT', price: '3000' });
  const end = Math.floor(Date.now() / 1000);
  const query = `market=zorvik.v2&base=ETH&quote=USDT&start=${end - 7 * 24 * HOUR_IN_SECONDS}&end=${end}&interval=1`;
  const answer = await send(sandbox, withCommonQuery(`/kline/query_merge_candle_data?${query}`), { method: 'GET' });
  const { error_code, history_price: prices } = JSON.parse(answer);
  // A week has 7 * 24 = 168 hours, and with both ends that makes 169 points. The last one must be
  // the price set above.
  expect([error_code, prices.length, prices.at(-1).close]).toEqual([0, 169, 3000]);
});

test('a coin has a rank, a supply and a description where they are known', async () => {
  const cap = await get('/coincap/query_coin_market_cap?symbol=BTC');
  expect(cap.data).toMatchObject({ rank: 1, name: 'Bitcoin', circulate: 19_700_000 });
  const text = await get('/portfolio/get_coin_basic_info?symbol=BTC&full_name=Bitcoin');
  expect(text.data.en_descriptions).toContain('first cryptocurrency');
  // Both lookups refuse with the same code: the first for want of a description, the second
  // because there is no such coin.
  expect(await get('/portfolio/get_coin_basic_info?symbol=ZEC')).toMatchObject({ code: -1 });
  expect(await get('/coincap/query_coin_market_cap?symbol=NONE')).toMatchObject({ code: -1 });
});

test('the banners show pictures of this exchange', async () => {
  const { data } = JSON.parse(await send(sandbox, '/statics/app/banner/app_banner_v2.json', { method: 'GET' }));
  expect(data.length).toBeGreaterThan(1);
  for (const { info } of data) {
    const { origin, pathname } = new URL(info.en.image);
    expect(origin).toBe(sandbox.url);
    // The bytes of a PNG file begin with a signature that contains these letters, so they can be
    // found even in an answer read as text.
    expect(await send(sandbox, pathname, { method: 'GET' })).toContain('PNG');
  }
});

test('the history of the last day has a point for each hour, also for a user who came just now', async () => {
  const { accessToken } = await command(sandbox, 'accounts', {
    email: 'ann@zorvik.test',
    password: 'abcdefg1',
    balances: { USDT: '100', BTC: '1' },
  });
  const history = async (days: number) => {
    const { data } = await get(`/apis/wapi/v1/balance_history/?period=${days}`, bearer(accessToken));
    return data.items.map(({ timestamp }: { timestamp: number }) => timestamp);
  };
  const hours: number[] = await history(1);
  // 24 hours with both ends are 25 points, and 30 days are 31 in the same way.
  expect(hours).toHaveLength(25);
  // Compares the first 24 points, which have 23 steps between them. The step to the newest point
  // is left out.
  expect(hours.slice(1, 24).map((at, index) => at - (hours[index] ?? 0))).toEqual(Array(23).fill(HOUR_IN_SECONDS));
  expect(await history(30)).toHaveLength(31);
});

test('a nickname belongs to one user', async () => {
  const [ben, cleo] = await Promise.all(
    ['ben', 'cleo'].map((name) => command(sandbox, 'accounts', { email: `${name}@b.co`, password: 'abcdefg1' })),
  );
  const rename = async (user: { accessToken: string }, nickname: string) => {
    const headers = bearer(user.accessToken);
    return (await call(sandbox, '/account/user/update_nickname', { body: { nickname }, headers })).code;
  };
  // The calls run one after another, and the order matters: the first user must have the name
  // before the second asks for it. A name that is taken gives -1008, and one of 31 characters
  // -1020.
  expect([await rename(ben, 'Ace'), await rename(cleo, 'Ace'), await rename(cleo, 'x'.repeat(31))]).toEqual([
    0, -1008, -1020,
  ]);
});
