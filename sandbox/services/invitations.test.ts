/*
 * Follows one invitation from the code to the payout: a friend binds an inviter's code, pays a
 * trading fee, and after an hour the inviter's share shows up in several places. Each step needs
 * the one before, as only fees paid after the binding are looked at here. Sums over the whole
 * sandbox are compared at both ends, to show that the share is moved and not created.
 */
import { SHARE_CODE_PATHS } from '@/lib/account/wirePaths';
import { COMMISSION_PATHS, REBATE_READS, REBATE_VERSION, REFERRAL_PATHS } from '@/lib/account/wireRebates';
import { HOUR } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command, send, spotCaller } from '../testClient';

const REBATES = servicePath('rebateHost');

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
afterAll(() => sandbox.close());

/**
 * Left as text, so the comparison at the end covers every character of the answer.
 */
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });

/**
 * Makes a user and fetches their share code. The returned ask sends a POST when it gets a body and
 * a GET when it does not.
 */
async function enter(email: string, balances = {}) {
  const { accessToken } = await command(sandbox, 'accounts', { email, password: 'abcdefg1', balances });
  const headers = bearer(accessToken);
  const ask = (path: string, body?: object) => call(sandbox, path, { method: body ? 'POST' : 'GET', body, headers });
  const { data } = await ask(`${servicePath('tradeServiceHost')}/share_grid/zorvik_link`);
  return { accessToken, ask, code: data.share_code as string };
}

it('a fifth of the fees that a friend pays goes to whoever invited them, once an hour', async () => {
  const inviter = await enter('ann@zorvik.test');
  const friend = await enter('ben@zorvik.test', { USDT: '50000' });
  const bind = (share_code: string) => friend.ask(REBATES + SHARE_CODE_PATHS.bind, { share_code });
  const codes = [];
  // One after the other, as the order matters: an unknown code, the friend's own, the right one,
  // and the right one again, which is refused because the friend is bound by then.
  for (const code of ['ZVNOBODY', friend.code, inviter.code, inviter.code]) codes.push((await bind(code)).code);
  expect(codes).toEqual([-99002, -30007, 0, -20002]);
  const before = await totals();

  // The limit of 61000 lies above this price, so the buy can be filled at once.
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  const spot = await spotCaller(sandbox, friend.accessToken);
  const order = {
    exchange: 'zorvik.v2',
    base: 'BTC',
    quote: 'USDT',
    symbol: 'BTC/USDT',
    side: 'buy',
    type: 'limit',
    price: '61000',
    amount: '0.5',
  };
  expect((await spot('POST', '/apis/sapi/v1/order/', order)).code).toBe(0);
  await command(sandbox, 'clock', { advanceMs: HOUR });

  const { data } = await inviter.ask(REBATES + REBATE_VERSION + REBATE_READS.commissionRebatesGet);
  // A fee of 0.1% of half a bitcoin, and a fifth of that.
  expect(data).toMatchObject({ rebates: [{ coin: 'BTC', value: '0.0001', rebate_type: 'SPOT' }], next_page_token: '' });
  const { basic_info } = (await inviter.ask(REBATES + REBATE_VERSION + REBATE_READS.rebateBaseFullGet)).data;
  expect(basic_info.current).toMatchObject({ invite_count: 1, invite_rebate_count: 1 });
  // The share of 0.0001 BTC at 60000 is worth 6 dollars; with 0 digits the comparison allows a
  // difference below 0.5.
  expect(Number(basic_info.current.rebate_total)).toBeCloseTo(6, 0);
  // The same figures are asked for through a second host, and must agree with those of the first.
  const asked = (path: string) => inviter.ask(servicePath('brokerApiHost') + path).then((answer) => answer.data);
  expect(await asked(COMMISSION_PATHS.total)).toEqual([{ value: basic_info.current.rebate_total }]);
  expect(await asked(COMMISSION_PATHS.rebates)).toEqual(data.rebates);
  expect(await asked(COMMISSION_PATHS.users)).toEqual({ child_node_count: '1', total_node_count: '1' });
  const friends = await inviter.ask(servicePath('tradeServiceHost') + REFERRAL_PATHS.history);
  expect(friends.data).toMatchObject({ data: [{ id: expect.any(String) }], has_more: false });
  expect(await totals()).toBe(before);
});
