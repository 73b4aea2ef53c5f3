import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { startSandbox } from '../server';
import { bearer, call, command } from '../testClient';

const ORDERS = `${servicePath('tradeServiceHost')}/orders`;
const ANN = { email: 'ann@zorvik.test', password: 'Sandbox2024' };

test('a merge ends a bot before it changes its coins: their worth is told at the price at which they were bought', async () => {
  const sandbox = await startSandbox({ quiet: true });
  const { accessToken } = await command(sandbox, 'accounts', { ...ANN, balances: { USDT: '1000' } });
  const ask = (path: string, sent: object) => call(sandbox, ORDERS + path, { ...sent, headers: bearer(accessToken) });
  const trade = { base: 'BTC3P', quote: 'USDT', smart_type: 'smart_trade', buy: '10', trigger: '100', loss_stop: '0' };
  const { data: bot } = await ask('/smart_trade/', { body: { ...trade, amount: '30' } });
  await command(sandbox, 'clock', { advanceMs: 2000 });
  await command(sandbox, 'merge', { token: 'BTC3P', multiplier: 10 });
  await command(sandbox, 'merge', { token: 'BTC3P' });
  const { data } = await ask(`/smart_trade/${bot.qv_order_id}/`, { method: 'GET' });
  const { buy_cost, buy_amount_filled, closed_price } = data.qv_order_data;
  const change = new SafeDecimal(closed_price).mul(buy_amount_filled).div(buy_cost).toNumber();
  expect(change).toBeGreaterThan(0.9);
  expect(change).toBeLessThan(1.1);
  await sandbox.close();
});
