/*
 * Checks how the request layer recovers when the sandbox refuses a token or a signature, or loses
 * an answer. Before each test the sandbox is reset and a new user places one order, so the trouble
 * meets a client that has already worked. A command sets the trouble up, callsDuring runs the step
 * and counts the calls that arrive, and the counts tell renewals from repeats. The open orders
 * then show that nothing was placed twice.
 */
import { firstValueFrom, forkJoin, type Observable, retry } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { coinDeposits } from '@/lib/trade/api/coinDeposits';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { callsDuring, type SandboxUser, useSandbox } from './sandboxApp';

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
const order = () => {
  const pair = { base: 'BTC', quote: 'USDT', side: 'buy' } as const;
  return api.createOrderObservable({ customParam: { ...pair, type: 'limit', price: '20000', amount: '0.01' } });
};

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  await command(sandbox, 'reset');
  user = await useSandbox(sandbox, { USDT: '10000' });
  SymbolDataProvider.spot.start();
  await firstValueFrom(SymbolDataProvider.spot.find('BTC/USDT'));
  SymbolDataProvider.stop();
  await firstValueFrom(order());
});
afterAll(() => sandbox.close());

const openOrders = () => firstValueFrom(api.queryCustomOrderPage({ base: 'BTC', quote: 'USDT' }, true));

// Two orders run at once, so order: 2 means that each went out once, and order: 4 that each was
// sent again.
it.each([
  ['access', { refresh_access_token: 1, trade_token: 1, full_balance: 2, balance_stat: 2, coins: 2, order: 2 }],
  ['spot', { refresh_access_token: 1, trade_token: 1, full_balance: 1, balance_stat: 1, coins: 2, order: 4 }],
])('renews a refused %s token once for all who wait, and sends each call once more', async (refuse, expected) => {
  await command(sandbox, 'tokens', { account: user.email, refuse });
  const reads: Observable<unknown>[] = [
    AssetAPILib.fetchFullBalance(),
    AssetAPILib.getBalancesStat(),
    coinDeposits.queryFMCoins(),
  ];
  const together = () => firstValueFrom(forkJoin([...reads, order(), order()]));
  expect(await callsDuring(sandbox, together)).toEqual(expected);
  // One order is from beforeEach and two are from this test, so the repeats have placed nothing
  // extra.
  expect(await openOrders()).toHaveLength(3);
});

it('renews a token again that is refused right after its renewal', async () => {
  // The two letters only give two rounds. The second refuses the token that the first has just
  // fetched.
  for (const _ of 'ab') {
    await command(sandbox, 'tokens', { account: user.email, refuse: 'access' });
    const calls = await callsDuring(sandbox, () => firstValueFrom(AssetAPILib.getBalancesStat()));
    expect(calls).toEqual({ refresh_access_token: 1, balance_stat: 2 });
  }
});

it('measures the time again when a signature is refused, as after a change of the clock', async () => {
  await command(sandbox, 'clock', { advanceMs: 300_000 });
  const calls = await callsDuring(sandbox, () => firstValueFrom(order()));
  expect(calls).toEqual({ order: 2, timestamp: 1, trade_token: 1 });
});

it('tells a refusal that comes again, and what was lost on the way, without a third try', async () => {
  const path = '/apis/sapi/v1/order/';
  // Two refusals use up the first try and its repeat, so the code reaches the caller.
  await command(sandbox, 'faults', { kind: 'refuse', code: 40101632, method: 'POST', path, times: 2 });
  const refused = () => expect(firstValueFrom(order())).rejects.toMatchObject({ code: 40101632 });
  expect(await callsDuring(sandbox, refused)).toEqual({ order: 2, trade_token: 1 });
  await command(sandbox, 'faults', { kind: 'lose', method: 'POST', path, times: 1 });
  // retry(3) subscribes again after the failure, yet one order arrives: a new subscription to the
  // same observable doesn't send it again.
  const lost = () => expect(firstValueFrom(order().pipe(retry(3)))).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  expect(await callsDuring(sandbox, lost)).toEqual({ order: 1 });
  // The order from beforeEach and the one whose answer was lost, which was placed all the same.
  expect(await openOrders()).toHaveLength(2);
});

it('brings the account websocket back after its token was refused', async () => {
  const socket = new AccountWebSocket();
  const opened = () => firstValueFrom(socket.getAllDataObservable());
  socket.open();
  await opened();
  await command(sandbox, 'tokens', { account: user.email, refuse: 'access' });
  // The cut comes after the refusal, so the socket has to reconnect with a token that no longer
  // holds.
  await command(sandbox, 'sockets', { kind: 'cut' });
  expect(await callsDuring(sandbox, opened)).toEqual({ refresh_access_token: 1 });
  socket.close();
});
