/*
 * Tests copying of trading bots from end to end: what a copy is promised, how it is opened and
 * closed, and which part of its profit goes to whoever runs the original. Commands set prices,
 * move the clock and create original bots and accounts, while the requests go out as a user's
 * client would send them. The sandbox is shared but reset before each test, so no test depends on
 * another. Several tests compare the exchange's totals before and after, to show that sharing a
 * profit neither creates nor destroys money.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { COPY_TRADE_PATHS } from '@/lib/trade/wireCopyTrade';
import { FEED_PATHS } from '@/lib/trade/wireFeed';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command, send } from '../testClient';

const SERVICE = servicePath('kolTApi');
const TRADE = servicePath('tradeServiceHost');

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

/**
 * Kept as raw text, so comparing two of them demands that they agree to the last character.
 */
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });

/**
 * Creates an account and returns a function that sends requests with its token: a POST if there is
 * a body, otherwise a GET.
 */
async function enter(email: string, balances = {}) {
  const { accessToken } = await command(sandbox, 'accounts', { email, password: 'abcdefg1', balances });
  const headers = bearer(accessToken);
  return (path: string, body?: object) => call(sandbox, path, { method: body ? 'POST' : 'GET', body, headers });
}

it('a copy is promised as many trades a day as the original has made', async () => {
  const params = { grid_type: 'arithmetic', row: 41 };
  const { ids } = await command(sandbox, 'copyBots', { bots: [{ days: 7, params }] });
  const ben = await enter('ben@zorvik.test');
  const { data: bot } = await ben(`${SERVICE}${COPY_TRADE_PATHS.bot}?qv_order_id=${ids[0]}`);
  // The bot was created without a price range, so the range it got is read back and used in the
  // request for presets. Both sides then speak of the same grid.
  const { top, bottom, base, quote } = bot.params;
  const wish = { base, quote, qv_order_data: { top, bottom, ...params } };
  const { data } = await ben(SERVICE + COPY_TRADE_PATHS.presets, wish);
  const { data: days } = await ben(`${SERVICE}${COPY_TRADE_PATHS.botDays}?qv_order_id=${ids[0]}&limit=20`);
  let made = 0;
  for (const { timestamp } of days.records) {
    const day = `${SERVICE}${COPY_TRADE_PATHS.botDay}?qv_order_id=${ids[0]}&day_ts=${timestamp}`;
    // Adds each day's share of the average over the bot's seven days: counts of 14 and 7 add 2 and
    // 1, so 3 trades a day.
    made += (await ben(day)).data.count / 7;
  }
  // Among the presets, the one with as many rows as the original is the one to compare.
  const { daily_paired_count: told } = data.list.find(({ row }: { row: number }) => row === params.row);
  expect(made).toBeGreaterThan(1);
  expect(Math.abs(told - made)).toBeLessThanOrEqual(1);
});

it('of a copy that ends in USDT, too, whoever runs its original gets their part', async () => {
  await command(sandbox, 'prices', { symbol: 'ETH/BTC', price: '0.05' });
  const params = { top: '0.06', bottom: '0.04', row: 21, grid_type: 'arithmetic' };
  const { ids } = await command(sandbox, 'copyBots', { bots: [{ symbol: 'ETH/BTC', days: 0, ratio: '0.1', params }] });
  const ben = await enter('ben@zorvik.test', { BTC: '1' });
  // Taken once the account has its balance, since that deposit changes the totals as well.
  const before = await totals();
  const copied = { base: 'ETH', quote: 'BTC', copy_type: 'copy_trade', copy_from: ids[0] };
  const { data: copy } = await ben(`${TRADE}/orders/grid_v4/`, { ...params, ...copied, quote_total_investment: '1' });
  await command(sandbox, 'clock', { advanceMs: 5000 });
  // The price rises from 0.05 to 0.058 and stays inside the grid's range, so the copy ends with a
  // profit to share.
  await command(sandbox, 'prices', { symbol: 'ETH/BTC', price: '0.058' });
  await ben(`${TRADE}/orders/grid_v4/${copy.qv_order_id}/cancel/`, { close_sell_model: 'TO_USDT' });
  await command(sandbox, 'clock', { advanceMs: 5000 });
  const { data } = await ben(`${TRADE}/orders/grid_v4/${copy.qv_order_id}/`);
  const { share_profit, quote_amount, unlock_usdt_amount: sold } = data.qv_order_data;
  const { data: balance } = await ben('/apis/wapi/v1/full_balance/');
  const { BTC, USDT } = balance.trade.currencies;
  // The copy began with 1 BTC and shares a tenth of its profit: if it ends with 1.05 BTC, the part
  // is 0.005.
  const part = (Number(quote_amount) - 1) / 10;
  // Without this, the checks below could pass with no profit at all.
  expect(part).toBeGreaterThan(0.004);
  // The whole BTC was invested and then sold for USDT, so none may be left.
  expect([Number(share_profit), Number(BTC.free)]).toEqual([expect.closeTo(part, 7), 0]);
  // The part is reckoned in BTC but paid out of the USDT, in the same proportion: with 0.005 of
  // 1.05 BTC shared, the user keeps about 0.99524 of what the sale brought.
  expect(Number(USDT.free) / Number(sold)).toBeCloseTo(1 - part / Number(quote_amount), 5);
  expect(await totals()).toBe(before);
});

it('whoever copies their own bot shares nothing, and is told so', async () => {
  const ben = { email: 'ben@zorvik.test', password: 'abcdefg1', nickname: 'Ben', balances: { USDT: '5000' } };
  const { accessToken } = await command(sandbox, 'accounts', ben);
  const headers = bearer(accessToken);
  const params = { top: '66000', bottom: '54000', row: 13 };
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  // `maker` is the nickname of the account above, which makes this user the owner of the original.
  const { ids } = await command(sandbox, 'copyBots', { bots: [{ maker: 'Ben', days: 0, ratio: '0.1', params }] });
  const shown = `${SERVICE}${COPY_TRADE_PATHS.bot}?qv_order_id=${ids[0]}`;
  // The same page tells its owner a share of 0 and somebody without a token the real one, so the
  // answer depends on who asks.
  expect((await call(sandbox, shown, { method: 'GET', headers })).data.shared_ration).toBe('0');
  expect((await call(sandbox, shown, { method: 'GET' })).data.shared_ration).toBe('0.1');
  const copied = { base: 'BTC', quote: 'USDT', copy_type: 'copy_trade', copy_from: ids[0] };
  const body = { ...params, ...copied, quote_total_investment: '2000' };
  const { data: copy } = await call(sandbox, `${TRADE}/orders/grid_v4/`, { body, headers });
  expect(copy.qv_order_data.share_ratio).toBe('0');
});

it('a copy begins like its original, and whoever runs that gets their part of its profit', async () => {
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  const params = { top: '66000', bottom: '54000', row: 13 };
  const { ids } = await command(sandbox, 'copyBots', { bots: [{ days: 0, ratio: '0.1', params }] });
  const ben = await enter('ben@zorvik.test', { USDT: '5000' });
  const before = await totals();
  const [id = ''] = ids;
  // Fields that opening and closing have in common; closing swaps in the id of the copy.
  const action = { qv_order_type: 'grid_v4', copy_qv_order_id: id, key_id: 'k', swap_key_id: 'swap_key_id' };

  // This request doesn't open anything. It answers with the method, path and payload of the order,
  // which the client then has to send itself, as the test does next.
  const { data: open } = await ben(SERVICE + COPY_TRADE_PATHS.action, { ...action, action: 'open', amount: '2000' });
  expect(open).toMatchObject({
    method: 'POST',
    path: `${TRADE}/orders/grid_v4/`,
    payload: { ...params, row: 13, quote_total_investment: '2000' },
  });
  const { data: copy } = await ben(open.path, open.payload);
  const { data: untold } = await ben(`${servicePath('kolFApi')}${FEED_PATHS.waiting}?qv_order_id=${id}`);
  // Opening the copy leaves an entry among the waiting ones, tied to the order by its action id.
  expect(untold.list).toEqual([expect.objectContaining({ action: 'open', action_id: copy.action_id })]);
  await command(sandbox, 'clock', { advanceMs: 5000 });
  const { data: shown } = await ben(`${SERVICE}${COPY_TRADE_PATHS.bot}?qv_order_id=${id}`);
  expect(shown).toMatchObject({ is_copy_trade: true, invest_num: 1, invest_num_amount: '2000.00' });

  // Two swings down and up let the grid buy low and sell high, which earns the profit that is
  // shared below.
  for (const price of ['58500', '61500', '58500', '61500']) {
    await command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
  }
  const own = { ...action, copy_qv_order_id: copy.qv_order_id };
  const { data: close } = await ben(SERVICE + COPY_TRADE_PATHS.action, {
    ...own,
    action: 'close',
    amount: '99',
    convert_into_earn_coin: true,
  });
  expect((await ben(close.path, close.payload)).code).toBe(0);
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  const { data: ended } = await ben(`${TRADE}/orders/grid_v4/${copy.qv_order_id}/`);
  const { closed_price, share_profit, share_ratio, quote_amount } = ended.qv_order_data;
  expect([share_ratio, Number(closed_price) > 0]).toEqual(['0.1', true]);
  // The user put in 2000, so an end amount of 2050 would give a part of 50 / 10 = 5. The next
  // check rules out that both sides are merely zero.
  expect(Number(share_profit)).toBeCloseTo((Number(quote_amount) - 2000) / 10, 6);
  expect(Number(share_profit)).toBeGreaterThan(0);
  expect(await totals()).toBe(before);
});

it('after a crash nothing has lost more in a week than it was worth', async () => {
  const price = (to: string) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price: to });
  await price('60000');
  // The bot buys once in 30 days, so no second purchase falls due in the week that the test lets
  // pass.
  const params = { quote: 'USDT', portfolio: [{ base: 'BTC', interval: String(30 * 86_400), per_volume: '100' }] };
  await command(sandbox, 'copyBots', { bots: [{ type: 'enhanced_aip', days: 0, params }] });
  await command(sandbox, 'clock', { advanceMs: 5000 });
  await price('90000');
  // Puts the price of 90000 a whole week back, at the start of the period that the ranking looks
  // at.
  await command(sandbox, 'clock', { advanceMs: 7 * 86_400_000 });
  await price('900');
  const ben = await enter('ben@zorvik.test');
  const { data } = await ben(`${SERVICE}${COPY_TRADE_PATHS.ranking}?rota_period=7D`);
  // From 90000 to 900 is 900 / 90000 - 1 = -0.99. A loss can't go below -1, which would mean that
  // more was lost than there was.
  expect(Number(data.list[0].rota)).toBeCloseTo(-0.99, 2);
});
