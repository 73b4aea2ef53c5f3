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

/** The signed-in user's identity record; null as long as the service hasn't told it. */
export const useKycData = (): KycInfo | null => useAppSelector(({ accountInfo }) => knownKycData(accountInfo) ?? null);

const readKycData = (userId: string): Observable<KycInfo> =>
  AccountService.getKycData().pipe(
    forUser(userId),
    tap((kycData) => dispatchAccount(TYPE_ACCOUNT_USER_KYC, { kycData })),
  );

const LOOK_EVERY = 10_000;

/** Nobody tells that a check has ended: whoever waits for it looks. */
const whileUnverified = interval(LOOK_EVERY).pipe(
  filter(() => (kycLevelOf(AppState.getState().accountInfo) ?? 0) < MOST_LEVELS),
);

/**
 * The same for a page or sheet about it, or about what it opens: read anew whenever that comes to the front, and as long
 * as the user isn't verified.
 */
export const useFreshKycData = (): LiveData<KycInfo> =>
  useFresh('identity', useKycData(), () => readKycData(signedInUserId()), whileUnverified);

let asking: Subscription | undefined;

/** Asks until the service answers: as long as the level isn't known, trading is closed. */
export function requestUserKYCData(userId: string): void {
  asking?.unsubscribe();
  asking = requestWithRetry(() => readKycData(userId), { name: 'requestUserKYCData' }).subscribe();
}

/** Asks for the identity record whenever the account comes without it, and when its texts are in another language. */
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
    // Between two attempts nothing else would end it: it would ask on and on for nobody.
    if (!userId) asking?.unsubscribe();
    else if (isWanted) requestUserKYCData(userId);
    return result;
  };
