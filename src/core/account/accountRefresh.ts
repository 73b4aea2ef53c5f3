import { defer, forkJoin, map, type Observable, retry, type Subscription, switchMap, tap } from 'rxjs';
import type { UserInfo } from '@/lib/account/accountVocabulary';
import type { QVAccount } from '@/lib/account/QVAccount';
import { OtpState } from '@/lib/account/verifyVocabulary';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, oneOf, onlyKnown, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { getHostConfig } from '../host/HostConfig';
import { HttpUtils } from '../http/HttpUtils';
import { RunState, RuntimeStateManager } from '../RuntimeStateManager';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import {
  dispatchAccount,
  TYPE_ACCOUNT_PROFIT_MODEL,
  TYPE_ACCOUNT_REFRESH_API_KEY,
  TYPE_ACCOUNT_REFRESH_INFO,
  TYPE_ACCOUNT_REFRESH_OTP,
  TYPE_ACCOUNT_REFRESH_REFERRAL_CODE,
  TYPE_ADDRESS_WHITE_LIST_ONLY,
} from './accountActions';
import { accountFollowers } from './accountFollowers';
import { type AccountApiKey, type AccountInfo, AccountRiskLevel, KYCStatus, UNKNOWN_KYC } from './accountInfo';
import { refreshFavoriteSymbols } from './favourites';
import {
  getMembership,
  getRebateLevelInfo,
  updateFSARiskPlanStatusObservable,
  updatePassLCEObservable,
} from './memberBenefits';
import { delayAutoBindReferralCode } from './referrals';
import { forUser } from './signedInUser';

const DEFAULT_AVATAR = 'zorvik_app_default.png';

const fromProfile = (answer: UserInfo) =>
  onlyKnown({
    uid: answer.uid,
    userId: answer.user_id,
    accounts: answer.accounts,
    nickname: answer.nickname,
    createTime: answer.create_time,
    thirdType: answer.has_bound_third,
    avatar: `${getHostConfig().avatarHost}/${answer.head_path || DEFAULT_AVATAR}`,
  });

const API_KEY_RETRIES = 3;
const readApiKey = recordOf({ exchange: text, key_id: text });

/** Asks for the user's key for the spot market. */
export const getApiKey = (): Observable<AccountApiKey> =>
  defer(() =>
    ObservableUtils.postV2(`${getHostConfig().manageApiHost}/api_key/`, { market: 'spot' }, undefined, true),
  ).pipe(
    retry(API_KEY_RETRIES),
    map((key) => ({ ...readApiKey(key), alias: '' })),
    tap(({ key_id }) => {
      if (key_id) RuntimeStateManager.shared.put('spotKeyId', RunState.DONE, key_id);
    }),
  );

/** Asks for the profile and the trading key of the user who signs in. */
export const requestAccountInfo = (account: QVAccount): Observable<AccountInfo> =>
  forkJoin([defer(() => account.getUserInfo()), getApiKey()]).pipe(
    map(([profile, apiKey]) => ({
      ...fromProfile(profile),
      isInitialized: true,
      migrateTime: profile.migrate_time,
      apiKey,
      riskLevel: AccountRiskLevel.low,
      kycStatus: KYCStatus.loading,
      kycData: UNKNOWN_KYC,
    })),
  );

/** Stores an answer, if the user whom it is for is still signed in. After a failure the present data stays. */
function refresh<T>(userId: string, request: Observable<T>, store: (answer: T) => void): void {
  request.pipe(forUser(userId)).subscribe({ next: store, error: () => {} });
}

/** Asks once for the user's profile, with their names and picture. */
export const readProfile = (account: QVAccount, userId: string): Observable<unknown> =>
  defer(() => account.getUserInfo()).pipe(
    forUser(userId),
    tap((answer) => {
      if (answer.user_id === userId) dispatchAccount(TYPE_ACCOUNT_REFRESH_INFO, fromProfile(answer));
    }),
  );

/** Asks for the user's trading key, and keeps it in the account's record. */
export const readTradingKey = (userId: string): Observable<AccountApiKey> =>
  getApiKey().pipe(
    forUser(userId),
    tap((apiKey) => dispatchAccount(TYPE_ACCOUNT_REFRESH_API_KEY, { apiKey })),
  );

const readOtp = recordOf({ type: oneOf(Object.values(OtpState)) }, 'type');

/** Asks once for the state of the user's authenticator. */
export const readOtpState = (account: QVAccount, userId: string): Observable<{ type: OtpState }> =>
  defer(() => account.queryOTP()).pipe(
    map(expecting(readOtp)),
    forUser(userId),
    tap(({ type }) => dispatchAccount(TYPE_ACCOUNT_REFRESH_OTP, { otpState: type })),
  );

let askingOtp: Subscription | undefined;

/**
 * Asks for the state of the user's authenticator until the service answers: without it the app doesn't know how the
 * account is protected.
 */
export function refreshOtpState(account: QVAccount, userId: string): void {
  askingOtp?.unsubscribe();
  askingOtp = requestWithRetry(() => readOtpState(account, userId), { name: 'queryOTP' }).subscribe();
}

const readShareCode = recordOf({ share_code: (value) => text(value) || undefined }, 'share_code');

/** Asks for the referral code of the user. */
export const readReferralCode = (userId: string): Observable<unknown> =>
  defer(() => HttpUtils.getAuthorizedData(`${getHostConfig().tradeServiceHost}/share_grid/zorvik_link`)).pipe(
    map(expecting(readShareCode)),
    forUser(userId),
    tap(({ share_code }) => dispatchAccount(TYPE_ACCOUNT_REFRESH_REFERRAL_CODE, { referralCode: share_code })),
  );

const refreshProfitModel = (userId: string): void =>
  refresh(userId, LocalStorageManager.get(LocalStorageKey.KEY_USER_PROFIT_MODEL + userId), (profitModel) => {
    if (profitModel) dispatchAccount(TYPE_ACCOUNT_PROFIT_MODEL, { profitModel });
  });

/** Asks whether withdrawals only go to whitelisted addresses. The user can change this on another device. */
const refreshWhitelistStatus = (userId: string): void => {
  // Loaded with this request: the app's start doesn't include the code that asks for balances.
  const read = () =>
    defer(() => import('@/lib/balances/AssetAPILib')).pipe(
      switchMap(({ AssetAPILib }) => AssetAPILib.getWhiteListStatus()),
    );
  const ask = () => requestWithRetry(read, { name: 'getWhiteListStatus', maxRetryCount: 3 });
  refresh(userId, ask(), ({ whitelist_status: whitelistStatus }) =>
    dispatchAccount(TYPE_ADDRESS_WHITE_LIST_ONLY, { whitelistStatus }),
  );
};

/** Reads all data about a user from the services again. No request waits for another one. */
export function refreshAll(account: QVAccount, info: Partial<AccountInfo>, full: boolean): void {
  const { userId = '' } = info;
  if (full) {
    readProfile(account, userId).subscribe({ error: () => {} });
    readTradingKey(userId).subscribe({ error: () => {} });
  }
  refreshOtpState(account, userId);
  readReferralCode(userId).subscribe({ error: () => {} });
  refreshFavoriteSymbols(userId);
  refreshProfitModel(userId);
  getMembership(userId);
  for (const benefit of [updateFSARiskPlanStatusObservable(userId), updatePassLCEObservable(userId)]) {
    benefit.subscribe({ error: () => {} });
  }
  getRebateLevelInfo(userId);
  refreshWhitelistStatus(userId);
  for (const follower of accountFollowers()) follower.refresh?.(info);
  delayAutoBindReferralCode();
}
