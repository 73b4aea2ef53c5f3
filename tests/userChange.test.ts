/*
 * Checks that what belongs to one sign-in, such as keys, balances, sockets and tokens, does not
 * leak into the next. The tests drive the app's shared account state against one sandbox and run
 * in order: the first creates both accounts, and the later ones sign in to them again. Commands to
 * the sandbox delay, lose or refuse answers, so that a change of user falls in the middle of a
 * call.
 */
import { firstValueFrom, map, race, timer } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { apiKey2ExchangeApiKey } from '@/core/balances/balanceKey';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { startMarketData } from '@/core/market/startMarketData';
import { AppState } from '@/core/store/AppState';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { measureServerTime } from '@/lib/common/serverTime';
import { servicePath } from '@/lib/common/wireHosts';
import type { ExchangeApiKey } from '@/lib/trade/api/ExchangeApiKey';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { endCore, enter, someone, startCore } from './coreApp';
import { callsDuring } from './sandboxApp';

const PASSWORD = 'Sunflower7';
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startCore();
  startMarketData();
});
afterAll(() => {
  ExchangeSymbolCache.stop();
  ExchangeDataProvider.accountWebSocket.close();
  ExchangeDataProvider.websocketManager.onAppStateChanged(true);
  return endCore(sandbox);
});

const signIn = async (email: string) => enter(await someone(sandbox, email, PASSWORD).signIn());

/** The key comes a moment after the sign-in. */
async function ownKey(): Promise<ExchangeApiKey> {
  // Polls the store every 10 ms and has no limit of its own, so a key that never comes ends in the
  // test runner's timeout.
  for (;;) {
    const key = apiKey2ExchangeApiKey(AppState.getState().accountInfo.apiKey);
    if (key) return key;
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
}

it('whoever signs in right after somebody else trades with their own money and hears their own events', async () => {
  // The amounts differ so that a balance tells whose money was used.
  for (const [name, USDT] of Object.entries({ ann: '1000', ben: '2000' })) {
    await command(sandbox, 'accounts', { email: `${name}@zorvik.test`, password: PASSWORD, balances: { USDT } });
  }
  const { accountWebSocket } = ExchangeDataProvider;
  // Subscribed before anyone signs in, and settled by the first order event. Ann places no order,
  // so that event has to be Ben's.
  const heard = firstValueFrom(accountWebSocket.getExchangeOrderObservable());
  // The wait for the socket is listed first, so it is subscribed before the sign-in starts and
  // can't miss an opening that happens during it.
  await Promise.all([firstValueFrom(accountWebSocket.getOpenObservable()), signIn('ann@zorvik.test')]);
  const annKey = await ownKey();
  const annsBalances = BalanceProvider.instance.getTradeBalanceObservable(annKey);
  // Ann's balances must have arrived once, or the silence checked at the end would prove nothing.
  await firstValueFrom(annsBalances);

  // The next sign-in doesn't wait for the sign-out to be through, however long that takes.
  const logout = `${servicePath('accountServiceHost')}/account/logout`;
  await command(sandbox, 'faults', { method: 'POST', path: logout, kind: 'delay', ms: 1000, times: 1 });
  const signedOut = firstValueFrom(AccountManager.shared.signOut());
  // The sign-out is already under way but not awaited before Ben signs in, so the two overlap
  // while the logout answer is held back for a second.
  await Promise.all([signedOut, firstValueFrom(accountWebSocket.getOpenObservable()), signIn('ben@zorvik.test')]);
  const key = await ownKey();
  const customParam = {
    base: 'BTC',
    quote: 'USDT',
    side: 'buy',
    type: 'limit',
    price: '20000',
    amount: '0.075',
  } as const;
  const { orderId } = await firstValueFrom(createTradeAPI(key).createOrderObservable({ customParam }));
  expect((await heard).id).toBe(orderId);
  const [usdt] = await firstValueFrom(BalanceProvider.instance.getTradeBalanceObservable(key));
  // The order needs 20000 × 0.075 = 1500 USDT, which leaves Ben 500 of his 2000. Ann's 1000 could
  // not have covered it.
  expect(usdt).toMatchObject({ currency: 'USDT', available: '500', frozen: '1500' });
  // What was known of Ann has gone with her sign-in, and nobody else's comes in its place.
  const silence = timer(300).pipe(map(() => 'nothing'));
  // Whichever emits first wins: a balance on Ann's old stream within 300 ms would replace
  // 'nothing' and fail the test.
  expect(await firstValueFrom(race(annsBalances, silence))).toBe('nothing');
});

it('an order that waits for its trading token is never placed for who signs in meanwhile', async () => {
  await firstValueFrom(AccountManager.shared.signOut());
  await signIn('ann@zorvik.test');
  const key = await ownKey();
  // The trading token arrives when Ann's tokens are no good any more.
  const path = `${servicePath('manageApiHost')}/trade_token/`;
  await command(sandbox, 'faults', { method: 'POST', path, kind: 'late', ms: 1500, times: 1 });
  const marketParam = { base: 'BTC', quote: 'USDT', side: 'buy', type: 'market', spending: '10' } as const;
  const placed = firstValueFrom(createTradeAPI(key).createOrderObservable({ marketParam }));
  // Handlers are attached at once, because the order may fail while the users change and would
  // then be an unhandled rejection. The failure becomes a plain value, its code, to be compared
  // later.
  const outcome = placed.then(
    () => 'placed',
    ({ code }) => code,
  );
  await firstValueFrom(AccountManager.shared.signOut());
  await signIn('ben@zorvik.test');
  // The outcome is awaited inside the counted stretch, so an order sent once the token arrives
  // would be counted. A missing entry means that no such call was made.
  const orders = await callsDuring(sandbox, async () => expect(await outcome).toBe(-402));
  expect(orders.order).toBeUndefined();
});

it('the same user trades on after signing out and in again, also on a phone whose clock is wrong', async () => {
  // Keeps the real clock. The mock would call itself without it, and since each round starts from
  // the real time, the shifts don't add up: 3 means 10,800,000 ms ahead, and -3 as much behind.
  const now = Date.now;
  for (const hoursAhead of [0, 3, -3]) {
    jest.spyOn(Date, 'now').mockImplementation(() => now() + hoursAhead * 3_600_000);
    // Measured anew after each shift and before the sign-in, so that the round works with the
    // clock it is testing.
    await firstValueFrom(measureServerTime());
    await firstValueFrom(AccountManager.shared.signOut());
    await signIn('ben@zorvik.test');
    const key = await ownKey();
    const marketParam = { base: 'BTC', quote: 'USDT', side: 'buy', type: 'market', spending: '10' } as const;
    const { refresh_access_token, trade_token } = await callsDuring(sandbox, async () => {
      // Three orders of 10 USDT in three rounds spend 90, well within the 500 that Ben has
      // available after the first test.
      for (let order = 0; order < 3; order++) {
        await firstValueFrom(createTradeAPI(key).createOrderObservable({ marketParam }));
      }
    });
    // Three orders share one trading token, and nothing needs renewing. The shift stands on both
    // sides only so that a failure shows which round it was.
    expect([hoursAhead, refresh_access_token ?? 0, trade_token ?? 0]).toEqual([hoursAhead, 0, 1]);
  }
  jest.restoreAllMocks();
});

it('a refused token signs the user out when the sign-in has ended, never when the answer to its renewal is lost', async () => {
  const prompt = jest.fn();
  AccountManager.shared.setSignExpiredPrompt(prompt);
  const account = 'ben@zorvik.test';
  const userId = () => AppState.getState().accountInfo.userId;
  const balances = () => firstValueFrom(AssetAPILib.fetchFullBalance());
  // Starts from a fresh sign-in each time, then has the sandbox refuse the given kinds of token
  // for that account.
  const refuse = async (...kinds: string[]) => {
    await firstValueFrom(AccountManager.shared.signOut());
    await signIn(account);
    for (const kind of kinds) await command(sandbox, 'tokens', { account, refuse: kind });
  };
  await refuse('access', 'refresh');
  // Three calls fail together, yet the user may be prompted just once. Their rejections are
  // expected, hence allSettled.
  await Promise.allSettled([balances(), balances(), balances()]);
  expect(userId()).toBeUndefined();
  expect(prompt).toHaveBeenCalledTimes(1);

  await refuse('access');
  const path = '/account/account/refresh_access_token';
  // So many times that repeated attempts at renewal lose their answer too.
  await command(sandbox, 'faults', { kind: 'lose', method: 'POST', path, times: 1000 });
  await command(sandbox, 'tokens', { account, refuse: 'access' });
  await expect(balances()).rejects.toMatchObject({ code: 40101612 });
  expect(userId()).toBeDefined();
  // Still the one prompt from the first half: a lost answer doesn't prove that the sign-in has
  // ended.
  expect(prompt).toHaveBeenCalledTimes(1);
});
