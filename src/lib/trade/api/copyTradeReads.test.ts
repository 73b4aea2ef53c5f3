/*
 * Runs the bot reads against a test server and checks what callers get from sparse or odd answers:
 * empty pages, lists without entries, a history of one point, bots without settings. `answering`
 * installs a trader and then a server with fixed data, so a test calls it before the read that
 * should see this data. The last tests also look at the request itself, through the server that
 * `answering` returns.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { CopyBotApi } from './CopyBotApi';
import { copyTradeReads } from './copyTradeReads';
import { homeCopyTradeListGet } from './homeCopyTrades';
import { installTrader } from './testing';

const bot = { qv_order_id: '7', qv_order_type: 'grid_v4' } as const;
const days = { ...bot, tz_offset: 0 };

/** Answers requests with this data. */
function answering(data: unknown): TestServer {
  installTrader();
  return new TestServer(() => ({ body: { code: 0, data } }));
}

// Each row holds a function, not a stream, so that the loop below can ask afresh after each change
// of the server's data.
it.each<[string, () => Observable<{ items: readonly unknown[] }>]>([
  ['bots to copy', () => copyTradeReads.queryOrderFeedDiscoverList()],
  ['the exchange’s own choice', () => homeCopyTradeListGet(undefined, false)],
  ['the ranking', () => copyTradeReads.homepageRotaListGet('ROTA_RANK_7D')],
  ['copiers', () => copyTradeReads.queryCopyTradeInvestmentRanking(bot)],
  ['days of a copy', () => copyTradeReads.queryGridDays('copy', days)],
  ['trades of a day', () => copyTradeReads.queryGridDay('bot', days, 0)],
  ['buys', () => CopyBotApi.queryEnhancedAipHistory('7')],
  ['rewards', () => CopyBotApi.queryEnhancedAipDailyProfit(days)],
])('%s come as an empty page where there is nothing yet', async (_what, read) => {
  for (const data of [undefined, null, {}]) {
    answering(data);
    // `toEqual` passes over keys that are undefined, so a page may still carry an undefined token.
    expect(await firstValueFrom(read())).toEqual({ items: [] });
  }
});

it('numbers of grids that the service doesn’t name are an empty list, but a refusal stays one', async () => {
  const read = () => firstValueFrom(copyTradeReads.queryGridV4PresetCreateParams({ base: 'BTC', quote: 'USDT' }));
  // `{ list: null }` needs its own case: a default in destructuring would replace only undefined.
  for (const data of [undefined, null, {}, { list: null }, { list: [] }]) {
    answering(data);
    expect(await read()).toEqual([]);
  }
  // The trader from the last `answering` stays; only the answer changes, to a failure code.
  new TestServer(() => ({ body: { code: -1, message: 'no' } }));
  await expect(read()).rejects.toMatchObject({ code: -1 });
});

it('a history of one point has a second one now, so that there is a line', async () => {
  const point = { timestamp: 5, balance: '2', investment: '1', invest_num: 0 };
  const readOf = (data: unknown) => {
    answering(data);
    return firstValueFrom(copyTradeReads.queryBotStatisticHistory(bot));
  };
  expect(await readOf(null)).toEqual([]);
  const [first, second] = await readOf([point]);
  // The added point differs only in its time, so that is set back to 5 before both are compared.
  expect([first, { ...second, timestamp: 5 }]).toEqual([point, point]);
  expect(Number(second?.timestamp)).toBeGreaterThan(5);
});

it('the coins of a bot are known though its record has no settings, and its returns where the list has them', async () => {
  // Without `params`, the base comes from `base_list` and the quote from `investment_token`. Bot 8
  // has both sources, and its `params` win: ETH, not BTC.
  const record = { ...bot, base_list: ['BTC'], investment_token: 'USDT' };
  const list = [record, { ...record, qv_order_id: '8', params: { base: 'ETH', quote: 'BTC' } }].map((data) => ({
    type: 'trading_bot',
    data,
  }));
  // Returns are matched by id, not by place: the only overview belongs to the second bot.
  const server = answering({ list, overview: [{ qv_order_id: '8', overview: { rota: '0.1' } }] });
  expect((await firstValueFrom(copyTradeReads.queryOrderFeedDiscoverList())).items).toMatchObject([
    { params: { base: 'BTC', quote: 'USDT' }, bot_tag: [], overView: undefined },
    { params: { base: 'ETH', quote: 'BTC' }, overView: { rota: '0.1' } },
  ]);
  // The `$` also proves that a first page adds no page token at the end.
  expect(server.urlOf()).toMatch(/sort=hot&limit=10&hide_copy_trade=0&feed_limit=5&is_hidden_banner=true$/);
});

it('the ranking takes the access token alone', async () => {
  const server = answering({});
  await firstValueFrom(copyTradeReads.rankedBotsOfCoin('BTC', true));
  // An exact match, so "Bearer access" would fail.
  expect(server.header('Authorization')).toBe('access');
});
