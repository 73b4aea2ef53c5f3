/** @jest-environment node */
import { firstValueFrom, Observable } from 'rxjs';
import { initSlices } from '@/app/initSlices';
import { getStore } from '@/app/store';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_IN } from '@/core/account/accountActions';
import { installAccount } from '@/core/account/installAccount';
import { signInByToken } from '@/core/account/signInByToken';
import { apiKey2ExchangeApiKey } from '@/core/balances/balanceKey';
import { getHostConfig } from '@/core/host/HostConfig';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { startMarketData } from '@/core/market/startMarketData';
import { AppState } from '@/core/store/AppState';
import { installTradeDependency } from '@/core/tradeDependency';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { SignInSession } from '@/lib/account/sessions';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { httpClient } from '@/lib/common/httpClient';
import type { ExchangeApiKey } from '@/lib/trade/api/ExchangeApiKey';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';

const PASSWORD = 'Sunflower7';
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  process.env.EXPO_PUBLIC_SANDBOX_PORT = String(sandbox.port);
  installTradeDependency();
  installAccount();
  initSlices(getStore());
  await HostConfigInitManager.share.start();
  startMarketData();
});
afterAll(async () => {
  ExchangeSymbolCache.stop();
  ExchangeDataProvider.accountWebSocket.close();
  ExchangeDataProvider.websocketManager.onAppStateChanged(true);
  await sandbox.close();
  // What the app goes on asking for must not keep the test alive.
  httpClient.defaults.adapter = () => new Promise(() => {});
});

const passwordAnswer = (email: string): Promise<SignInResult> =>
  firstValueFrom(
    new Observable<SignInResult>((end) =>
      new SignInSession({
        qvAccount: AccountManager.shared.qvAccount,
        lang: 'en',
        host: getHostConfig().accountHost,
        requestVerifyData: () => {},
        requestPassword: (callback) => callback(PASSWORD),
        onSuccess: (result) => end.next(result),
        onError: (error) => end.error(error),
        onCancel: () => end.error('cancelled'),
      }).start(email),
    ),
  );
const signIn = async (email: string) => {
  const [account] = await firstValueFrom(signInByToken(await passwordAnswer(email)));
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, account);
};

/** The key comes a moment after the sign-in. */
async function ownKey(): Promise<ExchangeApiKey> {
  for (;;) {
    const key = apiKey2ExchangeApiKey(AppState.getState().accountInfo.apiKey);
    if (key) return key;
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
}

it('whoever signs in right after somebody else trades with their own money and hears their own events', async () => {
  for (const [name, USDT] of Object.entries({ ann: '1000', ben: '2000' })) {
    await command(sandbox, 'accounts', { email: `${name}@zorvik.test`, password: PASSWORD, balances: { USDT } });
  }
  const { accountWebSocket } = ExchangeDataProvider;
  const heard = firstValueFrom(accountWebSocket.getExchangeOrderObservable());
  await signIn('ann@zorvik.test');
  const annKey = await ownKey();
  const annsBalances = BalanceProvider.instance.getTradeBalanceObservable(annKey);
  await firstValueFrom(annsBalances);

  // Nobody waits for the sign-out to be through.
  const signedOut = firstValueFrom(AccountManager.shared.signOut());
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
  expect(usdt).toMatchObject({ currency: 'USDT', available: '500', frozen: '1500' });
  expect(await firstValueFrom(annsBalances)).toMatchObject([{ available: '1000' }]);
});
