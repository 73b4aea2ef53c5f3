import { firstValueFrom, type Observable } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { servicePath } from '@/lib/common/wireHosts';
import { NOT_PREPARED, OTHER_ORDER } from '@/lib/trade/api/copyTradeOrders';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { reached, type SandboxUser, useSandbox } from './sandboxApp';

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'k1' });
const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  const params = { top: '66000', bottom: '54000', row: 13 };
  const recurring = { type: 'enhanced_aip', symbol: 'BTC/USDT', days: 0, ratio: '0' };
  await command(sandbox, 'copyBots', { bots: [{ days: 0, params }, recurring] });
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USDT: '5000', BTC: '1' });
});
afterAll(() => sandbox.close());

async function shown(type: string) {
  const { items } = await answer(api.queryOrderFeedDiscoverList());
  const bot = items.find(({ qv_order_type }) => qv_order_type === type);
  if (!bot) throw new Error(`There is no ${type}`);
  return bot;
}
const copies = async () =>
  (await answer(api.queryOrderFeedListTradingBotOrder(await shown('grid_v4'), true))).invest_num;
const ownCopy = async (id: string) => {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(id, 'grid_v4'));
  if (gridOrder?.orderType !== 'grid_v4') throw new Error('There is no such copy');
  return gridOrder;
};
const free = async (coin: string) => (await answer(AssetAPILib.fetchFullBalance())).trade.currencies[coin]?.free;

it.each([
  ['another sum', 'grid_v4', { quote_total_investment: '4000' }],
  ['another pair', 'grid_v4', { base: 'DOGE' }],
  ['other prices', 'grid_v4', { top: '90000' }],
  [
    'a shorter time between the buys',
    'enhanced_aip',
    { portfolio: [{ base: 'BTC', interval: 600, per_volume: '100' }] },
  ],
])('nothing is sent when the copy service asks for %s than was agreed to', async (_what, type, changes) => {
  const bot = await shown(type);
  const before = await copies();
  await command(sandbox, 'preparedOrders', { account: user.email, changes });
  await expect(answer(api.openCopy({ bot, amount: '100' }))).rejects.toMatchObject({ code: OTHER_ORDER });
  expect([await copies(), await free('USDT')]).toEqual([before, '5000']);
});

it('a copy is closed through the copy service, and stays when that is out of reach', async () => {
  const bot = await shown('grid_v4');
  const { orderId } = await answer(api.openCopy({ bot, amount: '2000' }));
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  const running = () => ownCopy(orderId);
  const copy = await running();
  const path = `${servicePath('kolTApi')}/copy_trade/order_action`;
  await command(sandbox, 'faults', { method: 'POST', path, kind: 'lose', times: 1 });
  await expect(answer(api.cancelOrderObservable(copy))).rejects.toMatchObject({ code: NOT_PREPARED });
  expect((await running()).isRunning).toBe(true);
  expect(await answer(api.cancelOrderObservable(copy, { convert_into_earn_coin: true }))).toBe(orderId);
  await command(sandbox, 'clock', { advanceMs: 10_000 });
  expect([(await running()).isRunning, await free('BTC')]).toEqual([false, '1']);
});

it('a copy that was prepared for one user is never sent for the next', async () => {
  const bot = await shown('grid_v4');
  const before = await copies();
  const path = `${servicePath('kolTApi')}/copy_trade/order_action`;
  await command(sandbox, 'faults', { method: 'POST', path, kind: 'delay', ms: 300, times: 1 });
  const opening = answer(api.openCopy({ bot, amount: '2000' })).catch((failure) => failure);
  await reached(sandbox, path);
  await useSandbox(sandbox, { USDT: '5000' });
  expect(await opening).toMatchObject({ code: -402 });
  expect([await copies(), await free('USDT')]).toEqual([before, '5000']);
});

it('a copy has the settings that were shown, and no others that the service adds', async () => {
  const bot = await shown('grid_v4');
  await command(sandbox, 'preparedOrders', {
    account: user.email,
    changes: { base_total_investment: '1', key_id: 'x' },
  });
  const opening = api.openCopy({ bot, amount: '2000', row: 13 });
  const { orderId } = await answer(opening);
  // Whoever listens once more hears of the same copy.
  expect(await answer(opening)).toMatchObject({ orderId });
  expect([await free('BTC'), await free('USDT')]).toEqual(['1', '3000']);
});
