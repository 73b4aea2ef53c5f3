/** @jest-environment node */
import { firstValueFrom, Observable } from 'rxjs';
import { initSlices } from '@/app/initSlices';
import { getStore } from '@/app/store';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_IN } from '@/core/account/accountActions';
import { installAccount } from '@/core/account/installAccount';
import { type SignedIn, signInByToken } from '@/core/account/signInByToken';
import { getHostConfig } from '@/core/host/HostConfig';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { AppState } from '@/core/store/AppState';
import { installTradeDependency } from '@/core/tradeDependency';
import type { AccountSessionParams, VerifyDataRequest } from '@/lib/account/AccountSession';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { SignInSession, SignUpSession } from '@/lib/account/sessions';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';

const PASSWORD = 'Sunflower7';
const HOUR = 3_600_000;
const manager = AccountManager.shared;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  process.env.EXPO_PUBLIC_SANDBOX_PORT = String(sandbox.port);
  installTradeDependency();
  installAccount();
  initSlices(getStore());
  await HostConfigInitManager.share.start();
});
afterEach(() => firstValueFrom(manager.signOut()));
afterAll(() => sandbox.close());

/** What a user does: reads the codes that arrive and types them, the first one wrongly if told to. */
function user(name: string, password: string, { firstCode = '' } = {}) {
  const asked: VerifyDataRequest[] = [];
  const answer = async (request: VerifyDataRequest) => {
    asked.push(request);
    const { code, authenticatorCode } = await command(sandbox, 'codes', { account: name });
    const typed = asked.length === 1 && firstCode ? firstCode : undefined;
    request.callback({ email_code: typed ?? code, otp_code: typed ?? authenticatorCode });
  };
  const run = <R>(start: (params: AccountSessionParams<R>) => void) =>
    firstValueFrom(
      new Observable<R>((end) =>
        start({
          qvAccount: manager.qvAccount,
          lang: 'en',
          host: getHostConfig().accountHost,
          requestVerifyData: (request) => void answer(request),
          requestPassword: (callback) => callback(password),
          onSuccess: (result) => end.next(result),
          onError: (error) => end.error(error),
          onCancel: () => end.error('cancelled'),
        }),
      ),
    );
  const signIn = () => run<SignInResult>((params) => new SignInSession(params).start(name));
  const signUp = () =>
    run<SignInResult>((params) => new SignUpSession(params).start({ account: name, account_type: 'email' }));
  return { asked, signIn, signUp };
}

async function enter(result: SignInResult): Promise<SignedIn> {
  const signedIn = await firstValueFrom(signInByToken(result));
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, signedIn[0]);
  return signedIn;
}

it('signs up with a wrong code first, and in again with the password', async () => {
  const someone = user('new@zorvik.test', PASSWORD, { firstCode: '000000' });
  const [account] = await enter(await someone.signUp());
  expect(someone.asked.map(({ verify_failed }) => verify_failed?.code)).toEqual([undefined, -4209]);
  expect(account).toMatchObject({ app: 'v2', accounts: [{ account: 'new@zorvik.test' }] });
  await firstValueFrom(manager.signOut());
  expect(AppState.getState().accountInfo.userId).toBeUndefined();
  await enter(await user('new@zorvik.test', PASSWORD).signIn());
  expect(AppState.getState().accountInfo.userId).toBe(account.userId);
});
