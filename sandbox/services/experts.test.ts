/*
 * Checks over HTTP what others get to see of an expert: posts, followers, figures and bots. One
 * sandbox server runs for the whole suite and is reset before each test, so a test has to build
 * its own accounts and bots. State is set up through `command`, then read either without signing
 * in, by `read`, or as a certain user, by the function that `enter` returns.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { EXPERT_PATHS, FOLLOW_PATHS, LOW_BALANCE, RECORD_PATHS } from '@/lib/trade/wireExperts';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command } from '../testClient';

const KOL = servicePath('kolApiHost');
const TRADE = servicePath('tradeServiceHost');
/**
 * An expert who is there after a reset. Commands such as `writeIdeas` and `copyBots` act for this
 * one here without naming an account.
 */
const GARDENER = '90000002';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

/**
 * Makes an account and returns a function that calls the sandbox with its token. Giving a body
 * makes the call a POST, and an empty object is enough for that.
 */
async function enter(email: string, balances = {}) {
  const { accessToken } = await command(sandbox, 'accounts', { email, password: 'abcdefg1', balances });
  const headers = bearer(accessToken);
  return (path: string, body?: object) => call(sandbox, path, { method: body ? 'POST' : 'GET', body, headers });
}
/**
 * Sends no token, so it sees what anyone may see.
 */
const read = (path: string) => call(sandbox, path, { method: 'GET' });

it('pages neither lose nor repeat a post while others write', async () => {
  await command(sandbox, 'writeIdeas', { text: 'Old', count: 25 });
  const seen: string[] = [];
  let next = 0;
  // Three posts are written after each page. If pages were cut by position, the second would start
  // with three posts already seen; going by the timestamp of the last page avoids that. The 25 old
  // posts take pages of 10, 10 and 5. The first request has to send 0, and a falsy value ends the
  // loop, so the test comes last.
  do {
    const { data } = await read(`${KOL}${EXPERT_PATHS.list}?kol_user_id=${GARDENER}&limit=10&timestamp=${next}`);
    seen.push(...data.results.map(({ result }: { result: { content: string } }) => result.content));
    next = data.next_page_timestamp;
    await command(sandbox, 'writeIdeas', { text: 'New', count: 3 });
  } while (next);
  // Newest first, from Old 25 down to Old 1. New posts are left out, since whether they appear is
  // not the point here.
  expect(seen.filter((text) => text.startsWith('Old'))).toEqual(Array.from({ length: 25 }, (_, n) => `Old ${25 - n}`));
});

it('followers below the required balance are refused, whatever their app says', async () => {
  const poor = await enter('poor@zorvik.test', { USDT: '99' });
  const rich = await enter('rich@zorvik.test', { USDT: '101' });
  // Both send the same large balance, so the different answers can come only from what the
  // accounts really hold.
  const wish = { publisher: GARDENER, balance: '1000000' };
  expect((await poor(TRADE + FOLLOW_PATHS.subscriptions, wish)).code).toBe(LOW_BALANCE);
  expect((await rich(TRADE + FOLLOW_PATHS.subscriptions, wish)).code).toBe(0);
  // One follower, not two: the refused request must leave nothing behind.
  expect((await read(`${KOL}${EXPERT_PATHS.counts}/${GARDENER}`)).data.follow_num).toBe(1);
});

it('an expert’s bots tell their record and what they begin and end; strangers read them without their owner', async () => {
  const { ids } = await command(sandbox, 'copyBots', { bots: [{ days: 5 }, { days: 9, symbol: 'ETH/USDT' }] });
  await command(sandbox, 'endBot', { bot: ids[0], note: 'Too quiet' });
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  const contest = servicePath('contestHost');
  const { result } = await read(`${contest}${RECORD_PATHS.figures}?user_id=${GARDENER}`);
  expect(result).toMatchObject({ total_trading_bot: 2, running_trading_bot: 1 });
  const { result: days } = await read(`${contest}${RECORD_PATHS.balances}?user_id=${GARDENER}`);
  // The gain as a share of what was invested, worked out from the figures. The last day of the
  // balances must give the same, so the two routes can't drift apart.
  const gain = (result.current_usdt_value - result.invest_usdt_value) / result.invest_usdt_value;
  expect(days.at(-1).profit_rate).toBeCloseTo(gain, 5);

  const { data } = await read(`${KOL}${EXPERT_PATHS.list}?kol_user_id=${GARDENER}`);
  const signals = data.results.filter(({ type }: { type: string }) => type === 'follow_signal_info');
  // Newest first: the end of the first bot, then both beginnings. The status is that of the bot
  // now, not at the time of the post, which is why one `open` signal already reads `closed`.
  expect(signals.map(({ result: { action, status } }: { result: Record<string, string> }) => [action, status])).toEqual(
    [
      ['closed', 'closed'],
      ['open', 'closed'],
      ['open', 'open'],
    ],
  );
  const reader = await enter('reader@zorvik.test');
  const { data: bot } = await reader(`${TRADE}/orders/grid_v4/${ids[0]}/`);
  // The bot was ended with a note, so there is one to hide. The test asks whether the keys are
  // there at all, as an empty value would still tell that the field exists.
  expect([bot.status, 'user_id' in bot, 'note' in bot]).toEqual(['canceled', false, false]);
  expect((await reader(`${TRADE}/orders/grid_v4/${ids[0]}/cancel/`, {})).code).not.toBe(0);
});

it('an expert earns no higher return by taking money out of a bot', async () => {
  const ada = await enter('ada@zorvik.test');
  const wish = { account: 'ada@zorvik.test', running: 1, type: 'smart_rebalance' };
  const { running } = await command(sandbox, 'bots', wish);
  const { id } = await command(sandbox, 'expert', { account: 'ada@zorvik.test' });
  // The newest day of the expert's balances, read without a token. It is called again after the
  // transfer to compare the two.
  const gain = async () => {
    const { result } = await read(`${servicePath('contestHost')}${RECORD_PATHS.balances}?user_id=${id}`);
    return result.at(-1).profit_rate;
  };
  const before = await gain();
  const out = { type: 'investment', direction: 'out', amount: '1500', coin: 'USDT' };
  expect((await ada(`${TRADE}/orders/smart_rebalance/${running[0]}/transfer/`, out)).code).toBe(0);
  // Taking money out sells coins, and only the fees of that sale may lower the gain.
  expect(Math.abs((await gain()) - before)).toBeLessThan(0.002);
});

const COPIES = servicePath('kolTApi');
/**
 * Gives a function of the id, because the table below is built before any test has made a bot.
 */
const botPath = (type: string, name: string) => (id: string) => `${TRADE}/orders/${type}/${id}/${name}/`;

// Each row holds a word for the title, the type of bot, the path to read, and whether strangers
// may read it once the owner is an expert. Rows with `true` are what the bot itself did; those
// with `false` are adjustments and transfers, which the owner makes.
it.each<[string, string, (id: string) => string, boolean]>([
  ['rounds', 'martingale', botPath('martingale', 'rounds'), true],
  ['trades', 'smart_rebalance', botPath('smart_rebalance', 'rebalance_records'), true],
  ['income', 'fsa', botPath('fsa', 'incomes'), true],
  ['income', 'cm_fsa', botPath('cm_fsa', 'incomes'), true],
  ['trades', 'twap', (id) => `${TRADE}/order/${id}/exchange_orders`, true],
  ['trades', 'aip', (id) => `${TRADE}/order/${id}/exchange_orders`, true],
  ['buys', 'enhanced_aip', (id) => `${COPIES}/enhanced_aip/history?qv_order_id=${id}`, true],
  ['rewards', 'enhanced_aip', (id) => `${COPIES}/enhanced_aip/daily_profit?qv_order_id=${id}`, true],
  ['changes', 'enhanced_aip', botPath('enhanced_aip', 'adjust_record_list'), false],
  ['changes', 'grid_v4', botPath('grid_v4', 'adjust_record_list'), false],
  ['transfers', 'martingale', botPath('martingale', 'transfer'), false],
])(
  'strangers read how a shown bot trades, not what its owner does: the %s of %s',
  async (_what, type, path, isShown) => {
    await command(sandbox, 'accounts', { email: 'ada@zorvik.test', password: 'abcdefg1' });
    const wish = { account: 'ada@zorvik.test', running: 1, symbols: ['ETH/USDT'], type };
    const { running } = await command(sandbox, 'bots', wish);
    const reader = await enter('reader@zorvik.test');
    const isRead = async () => (await reader(path(running[0]))).code === 0;
    // Asked before the owner becomes an expert, to prove that the path is closed by default. For
    // the rows with `true`, the change afterwards then comes from the `expert` command alone.
    expect(await isRead()).toBe(false);
    await command(sandbox, 'expert', { account: 'ada@zorvik.test' });
    expect(await isRead()).toBe(isShown);
  },
);
