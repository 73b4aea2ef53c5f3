/*
 * Brings up the account part of the app against a sandbox and takes it down again, so that tests
 * can sign up and in without screens. startCore() comes first, someone() then plays a user who
 * answers each request for codes, and enter() turns the result into a signed-in account in the
 * store. endCore() closes the sandbox and signs out.
 */
import { firstValueFrom, Observable } from 'rxjs';
import { askForConfiguration, initSlices } from '@/app/initSlices';
import { getStore } from '@/app/store';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_IN, TYPE_ACCOUNT_SIGN_OUT } from '@/core/account/accountActions';
import { installAccount } from '@/core/account/installAccount';
import { endUserRequests } from '@/core/account/signedInUser';
import { type SignedIn, signInByToken } from '@/core/account/signInByToken';
import { getHostConfig } from '@/core/host/HostConfig';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { installTradeDependency } from '@/core/tradeDependency';
import type { AccountSessionParams, VerifyDataRequest } from '@/lib/account/AccountSession';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { SignInSession, SignUpSession } from '@/lib/account/sessions';
import { httpClient } from '@/lib/common/httpClient';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';

/** Starts a sandbox, and what the app needs for accounts, without any screen. */
export async function startCore(): Promise<Sandbox> {
  const sandbox = await startSandbox({ quiet: true });
  // The port is known only once the sandbox runs, and it is set before the app's parts below are
  // installed and load their configuration.
  process.env.EXPO_PUBLIC_SANDBOX_PORT = String(sandbox.port);
  installTradeDependency();
  installAccount();
  initSlices(getStore());
  askForConfiguration();
  await HostConfigInitManager.share.start();
  return sandbox;
}

export async function endCore(sandbox: Sandbox): Promise<void> {
  await sandbox.close();
  // Requests that the app still makes must not keep the test alive.
  httpClient.defaults.adapter = () => new Promise(() => {});
  // Comes after the adapter was replaced, so a request that is made from here on gets no answer
  // and reaches no network.
  endUserRequests();
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
}

/**
 * Signs up and in as a user does, who reads the codes that arrive and types them. `firstCode` is typed in place of the
 * first one.
 */
export function someone(sandbox: Sandbox, name: string, password: string, { firstCode = '' } = {}) {
  const asked: VerifyDataRequest[] = [];
  const answer = async (request: VerifyDataRequest) => {
    asked.push(request);
    const { code, authenticatorCode } = await command(sandbox, 'codes', { account: name });
    // Only the first request gets firstCode, so a test can type a wrong code once and the right
    // one when asked again; an empty firstCode changes nothing.
    const typed = asked.length === 1 && firstCode ? firstCode : undefined;
    request.callback({ email_code: typed ?? code, otp_code: typed ?? authenticatorCode });
  };
  // Turns the callbacks of a session into one promise: the first success resolves it, an error or
  // a cancellation rejects it.
  const run = <R>(start: (params: AccountSessionParams<R>) => void) =>
    firstValueFrom(
      new Observable<R>((end) => {
        start({
          qvAccount: AccountManager.shared.qvAccount,
          lang: 'en',
          host: getHostConfig().accountHost,
          requestVerifyData: (request) => void answer(request),
          requestPassword: (callback) => callback(password),
          onSuccess: (result) => end.next(result),
          onError: (error) => end.error(error),
          // Rejects with the bare text, not with an Error, so tests must compare with 'cancelled'
          // itself.
          onCancel: () => end.error('cancelled'),
        });
      }),
    );
  const signIn = () => run<SignInResult>((params) => new SignInSession(params).start(name));
  const signUp = () =>
    run<SignInResult>((params) => new SignUpSession(params).start({ account: name, account_type: 'email' }));
  // The array is the live one, so it goes on growing with each request after this returns.
  return { asked, signIn, signUp };
}

/** The last step of a sign-in or sign-up: the user is in. */
export async function enter(result: SignInResult): Promise<SignedIn> {
  const signedIn = await firstValueFrom(signInByToken(result));
  // Has to wait for the exchange of the token above, whose first element is the account to store.
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, signedIn[0]);
  return signedIn;
}
