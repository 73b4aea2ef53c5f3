/*
 * Checks through the sandbox's own routes that merging a leveraged token leaves the worth of a
 * holding alone, once for a bot and once for coins that are traded by hand. Each test starts its
 * own sandbox, announces a merge with a multiplier, carries it out with a second command that has
 * none, and then reads back the figures that mix amounts from before with prices from after.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { startSandbox } from '../server';
import { bearer, call, command, spotCaller } from '../testClient';

const ORDERS = `${servicePath('tradeServiceHost')}/orders`;
const ANN = { email: 'ann@zorvik.test', password: 'Sandbox2024' };

test('a merge ends a bot before it changes its coins: their worth is told at the price at which they were bought', async () => {
  const sandbox = await startSandbox({ quiet: true });
  const { accessToken } = await command(sandbox, 'accounts', { ...ANN, balances: { USDT: '1000' } });
  const ask = (path: string, sent: object) => call(sandbox, ORDERS + path, { ...sent, headers: bearer(accessToken) });
  const trade = { base: 'BTC3P', quote: 'USDT', smart_type: 'smart_trade', buy: '10', trigger: '100', loss_stop: '0' };
  const { data: bot } = await ask('/smart_trade/', { body: { ...trade, amount: '30' } });
  // Gives the bot time to buy, since the comparison below divides by what it paid.
  await command(sandbox, 'clock', { advanceMs: 2000 });
  await command(sandbox, 'merge', { token: 'BTC3P', multiplier: 10 });
  await command(sandbox, 'merge', { token: 'BTC3P' });
  const { data } = await ask(`/smart_trade/${bot.qv_order_id}/`, { method: 'GET' });
  const { buy_cost, buy_amount_filled, closed_price } = data.qv_order_data;
  // Worth at closing divided by cost. If only the price or only the amount followed the multiplier
  // of 10, this would be near 10 or 0.1, far outside the bounds.
  const change = new SafeDecimal(closed_price).mul(buy_amount_filled).div(buy_cost).toNumber();
  expect(change).toBeGreaterThan(0.9);
  expect(change).toBeLessThan(1.1);
  await sandbox.close();
});

test('whoever sells merged tokens for what they cost has lost the fees alone', async () => {
  const sandbox = await startSandbox({ quiet: true });
  const { accessToken } = await command(sandbox, 'accounts', { ...ANN, balances: { USDT: '1000' } });
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  const ask = await spotCaller(sandbox, accessToken);
  const trade = (side: string, sum: object) => {
    const order = { exchange: 'zorvik.v2', base: 'BTC3P', quote: 'USDT', symbol: 'BTC3P/USDT', type: 'market' };
    return ask('POST', `${servicePath('zorvikSpotApiHost')}/order/`, { ...order, side, ...sum });
  };
  const held = async () => {
    const { data } = await ask('GET', `${servicePath('zorvikSpotApiHost')}/balance/`);
    // Rounded down, so that a sale never asks for more than is free.
    return new SafeDecimal(data.currencies.BTC3P.free).toDP(2, SafeDecimal.ROUND_DOWN);
  };
  await trade('buy', { spending: '900' });
  await trade('sell', { amount: String((await held()).div(2).toDP(2)) });
  await command(sandbox, 'merge', { token: 'BTC3P', multiplier: 10 });
  await command(sandbox, 'merge', { token: 'BTC3P' });
  await trade('sell', { amount: String(await held()) });
  const year = new Date().getUTCFullYear();
  const { data } = await ask('GET', `${servicePath('walletApiHost')}${WALLET_SERVICE_PATHS.taxReport}?year=${year}`);
  // A loss from 1 to just under 5 dollars. Costs that didn't follow the merge would be off by
  // hundreds, as about half of the 900 is sold after it.
  expect(data.fifo).toMatch(/^-[1-4]\./);
  await sandbox.close();
});
