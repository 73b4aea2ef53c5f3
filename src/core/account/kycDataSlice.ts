/*
 * Holds the identity record in the store and fetches it when an action calls for it. The
 * middleware looks at each action before the reducers do, starts a request if `wantsKycData`
 * agrees, and the answer comes back through `changeKycData` as an action for the reducer. At most
 * one request is followed at a time, through the variable `running`.
 */
import type { Middleware } from 'redux';
import type { Subscription } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import type { KycInfo } from '@/lib/account/kycVocabulary';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { LANGUAGE_CHANGED } from '../i18n/translate';
import { type AppAction, dispatch, type RootState, type Slice, useAppSelector } from '../store/AppState';
import { TYPE_ACCOUNT_INIT, TYPE_ACCOUNT_SIGN_IN, TYPE_ACCOUNT_SIGN_OUT } from './accountActions';

declare module '../store/AppState' {
  interface RootState {
    kycData: KycInfo | null;
  }
}

/**
 * Only a signal for the middleware: the reducer below ignores it.
 */
export const requestKycDataActionType = 'requestKycDataActionType';
const UPDATED = 'updateKycDataActionType';

export const kycDataSlice: Slice<KycInfo | null> = {
  reducer: (state = null, { type, data }: AppAction) => (type === UPDATED ? (data as KycInfo | null) : state),
};

export const changeKycData = (data: KycInfo | null): void => dispatch(UPDATED, data);

export const refreshKycData = (): void => dispatch(requestKycDataActionType, null);

export const useKycData = (): KycInfo | null => useAppSelector((state) => state.kycData);

let running: Subscription | undefined;

function fetchKycData(): void {
  // Without this, a slower earlier answer could overwrite a later one, for instance with texts in
  // the previous language.
  running?.unsubscribe();
  running = requestWithRetry(() => AccountService.getKycData(), { maxRetryCount: 3 }).subscribe({
    next: changeKycData,
    // RxJS would report an error without a handler as uncaught. The record in the store stays as
    // it was.
    error: () => {},
  });
}

/**
 * Expects the state from before the action. On sign-in the user id is therefore taken from the
 * action, and a language counts as new if it differs from the stored one: "de" while the state
 * says "en" fetches, "en" again doesn't.
 */
function wantsKycData({ type, data }: AppAction<{ userId?: string; locale?: string }>, state: RootState): boolean {
  switch (type) {
    case TYPE_ACCOUNT_INIT:
    case TYPE_ACCOUNT_SIGN_IN:
      return Boolean(data.userId);
    case LANGUAGE_CHANGED:
      // The record holds texts in the user's language.
      return Boolean(state.accountInfo.userId && data?.locale) && data.locale !== state.localeData.locale;
    case requestKycDataActionType:
      return Boolean(state.accountInfo.userId);
    default:
      return false;
  }
}

/** Fetches the identity record of whoever signs in, and forgets it before they are gone. */
export const kycDataMiddleware: Middleware<object, RootState> =
  ({ getState }) =>
  (next) =>
  (action) => {
    const { type } = action as AppAction;
    if (wantsKycData(action as AppAction<{ userId?: string }>, getState())) fetchKycData();
    if (type === TYPE_ACCOUNT_SIGN_OUT) {
      // Ends the request first, so that a late answer can't put the record back after it was
      // cleared.
      running?.unsubscribe();
      changeKycData(null);
    }
    return next(action);
  };
