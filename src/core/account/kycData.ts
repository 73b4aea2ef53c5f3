import type { Middleware } from 'redux';
import { filter, interval, type Observable, type Subscription, tap } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import type { KycInfo } from '@/lib/account/kycVocabulary';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { type AppAction, AppState, dispatch, type RootState, useAppSelector } from '../store/AppState';
import { type LiveData, useFresh } from '../useLive';
import { dispatchAccount, TYPE_ACCOUNT_USER_KYC } from './accountActions';
import { knownKycData, kycLevelOf } from './kycStatus';
import { forUser, signedInUserId } from './signedInUser';

const MOST_LEVELS = 2;

export const requestKycDataActionType = 'requestKycDataActionType';

export const refreshKycData = (): void => dispatch(requestKycDataActionType, null);

/** The signed-in user's identity record; null until the service has sent it. */
export const useKycData = (): KycInfo | null => useAppSelector(({ accountInfo }) => knownKycData(accountInfo) ?? null);

const readKycData = (userId: string): Observable<KycInfo> =>
  AccountService.getKycData().pipe(
    forUser(userId),
    tap((kycData) => dispatchAccount(TYPE_ACCOUNT_USER_KYC, { kycData })),
  );

const LOOK_EVERY = 10_000;

/**
 * Signals to read the identity record again while the user isn't fully verified: no service tells when a verification
 * has ended.
 */
const whileUnverified = interval(LOOK_EVERY).pipe(
  filter(() => (kycLevelOf(AppState.getState().accountInfo) ?? 0) < MOST_LEVELS),
);

/**
 * The identity record for a page or sheet that depends on it. It is read again whenever the page comes to the front,
 * and regularly until the user is verified.
 */
export const useFreshKycData = (): LiveData<KycInfo> =>
  useFresh('identity', useKycData(), () => readKycData(signedInUserId()), whileUnverified);

let asking: Subscription | undefined;

/** Asks for the identity record until the service answers: while the level isn't known, the user can't trade. */
export function requestUserKYCData(userId: string): void {
  asking?.unsubscribe();
  asking = requestWithRetry(() => readKycData(userId), { name: 'requestUserKYCData' }).subscribe();
}

/**
 * Asks for the identity record whenever the account has none, and when the language changes, since the record holds
 * texts.
 */
export const kycDataMiddleware: Middleware<object, RootState> =
  ({ getState }) =>
  (next) =>
  (action) => {
    const before = getState();
    const result = next(action);
    const { accountInfo, localeData } = getState();
    const { userId } = accountInfo;
    const isMissing = !knownKycData(accountInfo);
    const isNews = userId !== before.accountInfo.userId || knownKycData(before.accountInfo) !== undefined;
    const isWanted =
      (isMissing && isNews) ||
      localeData.locale !== before.localeData.locale ||
      (action as AppAction).type === requestKycDataActionType;
    // Nothing else would end the retries after a sign-out: they would go on forever, for nobody.
    if (!userId) asking?.unsubscribe();
    else if (isWanted) requestUserKYCData(userId);
    return result;
  };
