import { servicePath } from '@/lib/common/wireHosts';
import { EXPERT_PATHS, FOLLOW_PATHS, LOW_BALANCE, RECORD_PATHS } from '@/lib/trade/wireExperts';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command } from '../testClient';

const KOL = servicePath('kolApiHost');
const TRADE = servicePath('tradeServiceHost');
const GARDENER = '90000002';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

async function enter(email: string, balances = {}) {
  const { accessToken } = await command(sandbox, 'accounts', { email, password: 'abcdefg1', balances });
  const headers = bearer(accessToken);
  return (path: string, body?: object) => call(sandbox, path, { method: body ? 'POST' : 'GET', body, headers });
}
const read = (path: string) => call(sandbox, path, { method: 'GET' });

it('pages neither lose nor repeat a post while others write', async () => {
  await command(sandbox, 'writeIdeas', { text: 'Old', count: 25 });
  const seen: string[] = [];
  let next = 0;
  do {
    const { data } = await read(`${KOL}${EXPERT_PATHS.list}?kol_user_id=${GARDENER}&limit=10&timestamp=${next}`);
    seen.push(...data.results.map(({ result }: { result: { content: string } }) => result.content));
    next = data.next_page_timestamp;
    await command(sandbox, 'writeIdeas', { text: 'New', count: 3 });
  } while (next);
  expect(seen.filter((text) => text.startsWith('Old'))).toEqual(Array.from({ length: 25 }, (_, n) => `Old ${25 - n}`));
});

it('followers below the required balance are refused, whatever their app says', async () => {
  const poor = await enter('poor@zorvik.test', { USDT: '99' });
  const rich = await enter('rich@zorvik.test', { USDT: '101' });
  const wish = { publisher: GARDENER, balance: '1000000' };
  expect((await poor(TRADE + FOLLOW_PATHS.subscriptions, wish)).code).toBe(LOW_BALANCE);
  expect((await rich(TRADE + FOLLOW_PATHS.subscriptions, wish)).code).toBe(0);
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
  const gain = (result.current_usdt_value - result.invest_usdt_value) / result.invest_usdt_value;
  expect(days.at(-1).profit_rate).toBeCloseTo(gain, 5);

  const { data } = await read(`${KOL}${EXPERT_PATHS.list}?kol_user_id=${GARDENER}`);
  const signals = data.results.filter(({ type }: { type: string }) => type === 'follow_signal_info');
  expect(signals.map(({ result: { action, status } }: { result: Record<string, string> }) => [action, status])).toEqual(
    [
      ['closed', 'closed'],
      ['open', 'closed'],
      ['open', 'open'],
    ],
  );
  const reader = await enter('reader@zorvik.test');
  const { data: bot } = await reader(`${TRADE}/orders/grid_v4/${ids[0]}/`);
  expect([bot.status, 'user_id' in bot, 'note' in bot]).toEqual(['canceled', false, false]);
  expect((await reader(`${TRADE}/orders/grid_v4/${ids[0]}/cancel/`, {})).code).not.toBe(0);
});
