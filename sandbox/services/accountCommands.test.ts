/*
 * Tests the commands that furnish an account with bots, orders, deposits and an identity level, by
 * reading the results through the calls that the app uses. Each test starts from a reset sandbox
 * with a newly made account, whose token the helpers send along. The totals of the whole exchange
 * serve as a check that coins are neither made nor lost.
 */
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command, send, spotCaller } from '../testClient';

const ANN = 'ann@zorvik.test';

let sandbox: Sandbox;
let accessToken: string;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(async () => {
  await command(sandbox, 'reset');
  // The reset removes the account of the previous test, so it is made again, and the token changes
  // with it.
  ({ accessToken } = await command(sandbox, 'accounts', { email: ANN, password: 'abcdefg1' }));
});
afterAll(() => sandbox.close());

const get = async (path: string) => (await call(sandbox, path, { method: 'GET', headers: bearer(accessToken) })).data;
/**
 * Goes through `send` and parses the text itself, since `/sandbox/totals` answers outside the
 * services' usual envelope.
 */
const totals = async () => JSON.parse(await send(sandbox, '/sandbox/totals', { method: 'GET' }));

test('an account is given bots that have run and bots that run on', async () => {
  // 21 closed bots don't fit on one page, which makes the test follow `next_page_token` too.
  const { running, closed } = await command(sandbox, 'bots', { account: ANN, running: 2, closed: 21, days: 2 });
  // Taken after the bots were made, to be compared once they have traded on.
  const sums = await totals();
  const bots = async (query: string) => get(`/strategy/v1.8/orders/v2/?${query}`);
  const ids = (list: { qv_order_id: string }[]) => list.map(({ qv_order_id }) => qv_order_id);

  const first = await bots('status=finished');
  const rest = await bots(`status=finished&page_token=${first.next_page_token}`);
  // The command returns ids from oldest to newest, the list shows the newest first, so both pages
  // together are the reverse.
  expect(ids([...first.results, ...rest.results])).toEqual(closed.toReversed());
  expect(first.results[0]).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: 'user_cancel' } });
  expect(first.results[0].close_time).toBeGreaterThan(first.results[0].create_time);

  const [bot] = (await bots('status=running')).results;
  // `running[1]` is the later of the two, and so stands first in the list.
  expect(ids([bot])).toEqual([running[1]]);
  expect(bot.qv_order_data).toMatchObject({ status: 'running' });
  const pairs = Number(bot.qv_order_data.exchange_order_pair_count);
  // The bots were given two days of past, so some pairs of orders must have been completed
  // already.
  expect(pairs).toBeGreaterThan(0);

  // From now on, the next market prices reach the bots again, which were made with prices of the past.
  await command(sandbox, 'clock', { advanceMs: 7_200_000 });
  // Two hours of trading may move coins between accounts, but the sums over the exchange stay the
  // same.
  expect(await totals()).toEqual(sums);
});

test('an account is given orders, open and closed', async () => {
  const made = await command(sandbox, 'orders', { account: ANN, open: 3, closed: 8, symbols: ['ETH/USDT'] });
  // Spot calls need more than the access token, so they go through a caller of their own made from
  // it.
  const spot = await spotCaller(sandbox, accessToken);
  const list = async (name: string) => (await spot('GET', `/apis/sapi/v1/${name}/?symbol=ETH/USDT`)).data;
  const open = await list('open_orders');
  expect(open.map(({ id }: { id: string }) => id)).toEqual(made.open.toReversed());
  const states = (await list('closed_orders')).map(({ status }: { status: string }) => status);
  // Of the 8 closed orders 2 were cancelled and 6 filled. Sorting puts `canceled` before `closed`,
  // so the order of the list plays no part.
  expect(states.sort()).toEqual([...Array(2).fill('canceled'), ...Array(6).fill('closed')]);
});

test('paid-in coins were outside before, and are no profit of the day', async () => {
  const before = await totals();
  await command(sandbox, 'deposits', { account: ANN, balances: { USDT: '250.5', BTC: '1' } });
  const after = await totals();
  // The deposit leaves the totals unchanged because they also count the coins outside, from where
  // it was taken.
  expect(after).toEqual(before);
  const { today_deposit_withdraw: moved, today_init_balances: first } = await get('/apis/wapi/v1/balance_stat/');
  const { total } = await get('/apis/wapi/v1/full_balance/');
  // The account began the day empty, so whatever it holds now must be explained by deposits or
  // profit.
  expect(Number(first.total_in_usd)).toBe(0);
  // The deposit makes up the whole balance to within 0.005, which leaves nothing to pass for
  // profit. The margin allows for a price that moves between the two calls.
  expect(Number(moved.deposit_in_usd) / Number(total.total_in_usd)).toBeCloseTo(1, 2);
});

test('the identity level is what it is set to', async () => {
  await command(sandbox, 'identity', { account: ANN, kycLevel: 0 });
  // Level 0 differs from the level that a new account gets, so the command must have changed it.
  expect(await get('/account/user/get_kyc_info_v3')).toMatchObject({ kycLevel: 0 });
});

// The rows go from a missing field and an unknown account to refusals that come from deeper down,
// such as a bot's price range or a pair that isn't traded. All must reach the caller as a message.
test.each([
  ['identity', { account: ANN }, '"kycLevel" must be'],
  ['deposits', { account: 'nobody@zorvik.test', balances: {} }, 'no account'],
  ['bots', { account: ANN, running: 1, type: 'none' }, '"type" must be'],
  ['bots', { account: ANN, running: 1, params: { top: '1' } }, 'gird_price_range_error'],
  ['orders', { account: ANN, open: 1, symbols: ['NO/USD'] }, "NO/USD isn't traded"],
])('the command %s %j tells what is wrong', async (name, body, message) => {
  expect((await command(sandbox, name, body)).message).toContain(message);
});
