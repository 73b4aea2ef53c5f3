import { firstValueFrom, from, type Observable } from 'rxjs';
import type { SignInResult } from '@/lib/account/accountVocabulary';
import { QVAccountTokenUsage, readToken } from '@/lib/account/QVAccountTokenManager';
import { ThirdAccount } from '@/lib/account/thirdAccount';
import { payload } from '@/lib/common/envelope';
import { ErrorGenerate } from '@/lib/common/failure';
import { anything, expecting, flag, oneOf, recordOf } from '@/lib/common/readers';
import { requestAnswer } from '@/lib/common/request';
import { AppConstants } from '../constants/AppConstants';
import { getClientId } from '../host/clientId';
import { getEvConfigHost, webDomain } from '../host/HostConfig';
import { HostConfigInitManager } from '../host/HostConfigInitManager';
import { EConfigVersion } from '../host/hostTables';
import { MainRouterName } from '../navigation/routes';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { AccountManager } from './AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_OUT } from './accountActions';
import { type AccountInfo, type RememberedSignIn, USAPhoneConfig } from './accountInfo';
import { sessionCookie } from './sessionCookie';
import { storeAccount } from './storedAccount';

export type SignedIn = [
  account: AccountInfo & { app: EConfigVersion },
  /** Whether the account belongs to the other edition. The app must then restart in that one. */
  isVersionChanged: boolean,
  isAppleEmailChanged: boolean,
];

const readTokens = recordOf({ access_token: anything, refresh_token: anything, apple_email_changed: flag });
/** A second `data` inside the answer's own, where the service may put the tokens. */
const readInner = recordOf({ data: anything });
const readEdition = oneOf(Object.values(EConfigVersion));

/** Exchanges the short-lived token of a finished sign-in for the account's own tokens, and reads the account's data. */
export function signInByToken({ app, token }: SignInResult): Observable<SignedIn> {
  const present = HostConfigInitManager.share.configVersion;
  const edition = readEdition(app) ?? present;
  return from(signIn(edition, token, edition !== present));
}

/** Signs in as `signInByToken` does, for an account that has just moved to the second edition. */
export const updateByToken = (token: string): Observable<SignedIn> => from(signIn(EConfigVersion.v2, token, true));

let running: Promise<unknown> = Promise.resolve();

/**
 * Runs sign-ins one after another. Otherwise a user could get their own data with the tokens of the next user, who
 * signed in during the wait.
 */
function signIn(...exchanged: Parameters<typeof exchange>): Promise<SignedIn> {
  const signedIn = running.then(() => exchange(...exchanged));
  running = signedIn.catch(() => {});
  return signedIn;
}

async function exchange(app: EConfigVersion, token: string, isVersionChanged: boolean): Promise<SignedIn> {
  const { share } = HostConfigInitManager;
  const manager = AccountManager.shared;
  await manager.signedOut;
  const tokens = await manager.loadTokens();
  const before = { version: share.configVersion, account: manager.qvAccount, secrets: tokens.all };
  share.configVersion = app;
  const host = getEvConfigHost(app, 'accountServiceHost');
  manager.setQvAccount(new ThirdAccount(getClientId(), AppConstants.deviceId, host));
  try {
    const url = `${host}/account/login_by_token`;
    const answer = await firstValueFrom(requestAnswer('POST', url, { body: { token }, repeatable: true }));
    const told = payload(answer.data, url);
    const data = expecting(readTokens)(readInner(told)?.data ?? told);
    const access = readToken(QVAccountTokenUsage.access, data.access_token);
    if (!access) throw ErrorGenerate.generateError(-1, 'The service gave no access token', { url });
    manager.qvAccount.tokenManager.setRefreshToken(readToken(QVAccountTokenUsage.refresh, data.refresh_token));
    manager.qvAccount.tokenManager.setAccessToken(access);
    // A browser hides this header, and sends the cookie by itself.
    const cookies = [answer.headers['set-cookie'] ?? []].flat();
    tokens.setSidCookie(sessionCookie(cookies, webDomain()));
    const account = await firstValueFrom(manager.requestAccountInfo());
    return [{ ...account, app }, isVersionChanged, data.apple_email_changed === true];
  } catch (error) {
    share.configVersion = before.version;
    manager.setQvAccount(before.account);
    tokens.replaceAll(before.secrets);
    throw error;
  }
}

/**
 * Stores on this device how a user signs in, for the next time. Answers the part of this data that belongs in the
 * user's record.
 */
export async function rememberSignIn(
  { accounts }: AccountInfo,
  isSavedPrevious: boolean,
  phoneAreaCode?: string,
): Promise<RememberedSignIn> {
  const choice = { isSavedPrevious, phoneAreaCode, countryInfo: USAPhoneConfig };
  await Promise.all([
    LocalStorageManager.setObject(LocalStorageKey.SAVE_PREVIOUS_ACCOUNT_INFO, {
      ...choice,
      previousAccounts: isSavedPrevious ? accounts : [],
    }),
    LocalStorageManager.set(LocalStorageKey.ONCE_LOGIN_SUCCESSFULLY, '1'),
  ]);
  return choice;
}

/** Signs in a user whose account has moved to the second edition, and restarts the app there. */
export async function updateSuccessCallback(token: string, isSavedPrevious = false): Promise<void> {
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  const [account, , isAppleEmailChanged] = await firstValueFrom(updateByToken(token));
  const choice = await rememberSignIn(account, isSavedPrevious);
  await HostConfigInitManager.share.keepVersion(EConfigVersion.v2);
  await Promise.all([
    storeAccount({ ...account, ...choice, isInitialized: true }),
    LocalStorageManager.set(LocalStorageKey.APPLE_EMAIL_CHANGED, String(isAppleEmailChanged)),
  ]);
  await HostConfigInitManager.share.setHostConfig(EConfigVersion.v2, {
    backRouterName: MainRouterName.AccountUpdateOrderPage,
  });
}
