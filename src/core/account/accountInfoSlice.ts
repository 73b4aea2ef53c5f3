/*
 * Keeps the record of the signed-in user in the store and passes its changes on. The reducer first
 * applies the action, then fills in the edition if the record lacks one. It has no side effects:
 * after the update, followChange tells the followers and stores the record. Both halves rely on
 * object identity: an action that changes nothing has to return the same state object, or
 * followers are called and storage is written for nothing.
 */
import { currentHostVersion } from '../host/HostConfig';
import { $st } from '../i18n/translate';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import type { AppAction, Slice, SliceChange } from '../store/AppState';
import { sameMembers } from '../store/settingSlice';
import type { AccountAction } from './accountActions';
import * as Account from './accountActions';
import { accountFollowers } from './accountFollowers';
import {
  type AccountInfo,
  AccountRiskLevel,
  type FavoriteSymbol,
  isSamePair,
  KYCStatus,
  UNKNOWN_KYC,
} from './accountInfo';
import { kycStatusOf, passedLevel } from './kycStatus';
import { LOWEST_MEMBERSHIP } from './membershipLevels';
import { storeAccount } from './storedAccount';

declare module '../store/AppState' {
  interface RootState {
    accountInfo: AccountInfo;
  }
}

/**
 * The state until the stored record has been read. `isInitialized` is false, so a missing `userId`
 * doesn't yet mean that nobody is signed in.
 */
const UNKNOWN: AccountInfo = {
  isInitialized: false,
  kycStatus: KYCStatus.loading,
  membership: LOWEST_MEMBERSHIP,
};

/**
 * Builds the record anew from a few listed fields, so everything else about the user, such as
 * `userId`, `apiKey` and favourites, is dropped. A new field of AccountInfo is therefore forgotten
 * at sign-out unless it is added here.
 */
const signedOut = ({ isSavedPrevious, phoneAreaCode, countryInfo, ...last }: AccountInfo): AccountInfo => ({
  isInitialized: true,
  thirdType: false,
  isSavedPrevious,
  // A sign-out also runs after a change of the password, even while nobody is signed in: then the earlier names stay.
  previousAccounts: isSavedPrevious ? (last.accounts ?? last.previousAccounts) : [],
  phoneAreaCode,
  countryInfo,
  kycStatus: KYCStatus.loading,
  kycData: UNKNOWN_KYC,
  riskLevel: AccountRiskLevel.low,
});

/**
 * Stricter than isSamePair: the same pair on another exchange or market counts as a different
 * favourite here.
 */
const isSameFavourite = (one: FavoriteSymbol, other: FavoriteSymbol): boolean =>
  isSamePair(one, other) && one.exchange === other.exchange && one.market === other.market;

/**
 * Ignores the order, so a list that is merely sorted differently leaves the state as it is. Both
 * directions are checked because of duplicates: every member of [A, A] is in [A, B], but B is
 * missing the other way round.
 */
function holdSame(one: readonly FavoriteSymbol[], other: readonly FavoriteSymbol[]): boolean {
  const isIn = (list: readonly FavoriteSymbol[]) => (symbol: FavoriteSymbol) =>
    list.some((each) => isSameFavourite(each, symbol));
  return one.length === other.length && one.every(isIn(other)) && other.every(isIn(one));
}

/**
 * Merges changed data into the state. If `field` is the same as before, the state stays the same object, so that
 * nothing is stored or reported.
 */
function mergeChanged<K extends keyof AccountInfo>(state: AccountInfo, data: Pick<AccountInfo, K>, field: K) {
  // Objects are compared by reference, so a newly read object counts as a change even if its
  // contents are equal. If `field` is unchanged, other fields in `data` are ignored too.
  return Object.is(data[field], state[field]) ? state : { ...state, ...data };
}

function change(state: AccountInfo, { type, data }: AccountAction): AccountInfo {
  const { favoriteSymbols: favourites } = state;
  switch (type) {
    case Account.TYPE_ACCOUNT_INIT:
    case Account.TYPE_ACCOUNT_SIGN_IN:
    case Account.TYPE_ACCOUNT_UNBIND:
      // Replaces the whole record instead of merging, so that nothing of the previous one remains
      // unless `data` brings it along.
      return { ...data, isInitialized: true };
    case Account.TYPE_ACCOUNT_SIGN_OUT:
      return signedOut(state);
    case Account.TYPE_ACCOUNT_REFRESH_INFO:
      // A profile of the same user is merged, which keeps fields it doesn't name, such as
      // `apiKey`. For another user a new record begins, so the data of two users never mixes here.
      return data.userId === state.userId ? { ...state, ...data } : { ...data, isInitialized: true };
    case Account.TYPE_ACCOUNT_REFRESH_OTP:
      return mergeChanged(state, data, 'otpState');
    case Account.TYPE_ACCOUNT_REFRESH_REFERRAL_CODE:
      return mergeChanged(state, data, 'referralCode');
    case Account.TYPE_ACCOUNT_REFRESH_API_KEY:
      return data.apiKey?.key_id === state.apiKey?.key_id && data.apiKey?.exchange === state.apiKey?.exchange
        ? state
        : { ...state, ...data };
    case Account.TYPE_ACCOUNT_PROFIT_MODEL:
      return mergeChanged(state, data, 'profitModel');
    case Account.TYPE_ACCOUNT_UPDATE_NICKNAME:
    case Account.TYPE_ACCOUNT_UPDATE_AVATAR:
      return { ...state, ...data };
    case Account.TYPE_ACCOUNT_USER_KYC: {
      if (!data?.kycData) return state;
      const { kycData } = data;
      // Both values are derived from the same `kycData` in one step, so they can't disagree with
      // it.
      const derived = { validKYCLevelInfo: passedLevel(kycData), kycStatus: kycStatusOf(kycData) };
      return { ...state, kycData, ...derived, riskLevel: AccountRiskLevel.low };
    }
    case Account.TYPE_ACCOUNT_REFRESH_FAVORITE_SYMBOL:
      // While no favourites are known, even an empty list is stored: from then on the user is
      // known to have none.
      if (!data.favoriteSymbols || (favourites && holdSame(favourites, data.favoriteSymbols))) return state;
      return { ...state, ...data };
    case Account.TYPE_ACCOUNT_ADD_FAVORITE_SYMBOL: {
      const held = favourites ?? [];
      // Takes one symbol or a list. Pairs already held keep their place, and new ones go to the
      // front: adding [A, B] to [B, C] gives [A, B, C]. Only the held list is searched, not `data`
      // itself.
      const added = [data].flat().filter((symbol) => !held.some((each) => isSamePair(each, symbol)));
      return { ...state, favoriteSymbols: [...added, ...held] };
    }
    case Account.TYPE_ACCOUNT_REMOVE_FAVORITE_SYMBOL:
      // Compares just base and quote, so the pair is removed for every exchange and market.
      return favourites ? { ...state, favoriteSymbols: favourites.filter((each) => !isSamePair(each, data)) } : state;
    case Account.TYPE_ACCOUNT_MEMBERSHIP:
      return sameMembers(state.membership ?? {}, data.membership ?? {}) ? state : { ...state, ...data };
    case Account.TYPE_ACCOUNT_FSA_RISK_PLAN:
      return { ...state, fsaRiskPlanStatus: data.fsaRiskPlanStatus };
    case Account.TYPE_ACCOUNT_PASS_LCE:
      return { ...state, passLCExam: data.passLCExam };
    case Account.TYPE_ACCOUNT_REBATE_LEVEL:
      return { ...state, rebateLevel: data.rebateLevel };
    case Account.TYPE_ADDRESS_WHITE_LIST_ONLY:
      return { ...state, whitelistStatus: data.whitelistStatus };
    case Account.TYPE_ACCOUNT_PERMISSION_INFO:
      return { ...state, permissionInfo: data.permissionInfo };
    default:
      return state;
  }
}

/** Adds the edition, which profiles from the service don't name: the user stays in their present one. */
function withEdition(next: AccountInfo, previous: AccountInfo): AccountInfo {
  if (!next.userId || next.app) return next;
  // Matters when an action replaces the record: the same user keeps the edition known before,
  // while a different user gets the current one.
  const known = next.userId === previous.userId ? previous.app : undefined;
  return { ...next, app: known ?? currentHostVersion() };
}

export function accountInfoReducer(state: AccountInfo = UNKNOWN, action: AppAction): AccountInfo {
  const next = change(state, action as AccountAction);
  // An unchanged state skips withEdition, which could otherwise copy it and make it look changed.
  // A record from storage is also taken as it is, without adding an edition.
  return next === state || action.type === Account.TYPE_ACCOUNT_INIT ? next : withEdition(next, state);
}

/**
 * Actions after which followers hear `userChanged`. Others that change the record, such as an
 * unbind, only lead to `infoChanged`.
 */
const USER_CHANGES: readonly string[] = [
  Account.TYPE_ACCOUNT_INIT,
  Account.TYPE_ACCOUNT_SIGN_IN,
  Account.TYPE_ACCOUNT_SIGN_OUT,
];

function followChange({ action, next, previous }: SliceChange<AccountInfo>): void {
  if (next === previous) return;
  // Followers reset before they hear of the new user state. signedOut makes a new object each
  // time, so this is reached even if nobody was signed in.
  if (action.type === Account.TYPE_ACCOUNT_SIGN_OUT) {
    for (const follower of accountFollowers()) follower.onResetSignOut?.();
  }
  if (USER_CHANGES.includes(action.type)) {
    for (const follower of accountFollowers()) follower.userChanged?.(next, previous);
  }
  // The sign-in page must not offer a name that can no longer sign in, not even after the next start.
  if (action.type === Account.TYPE_ACCOUNT_UNBIND) {
    void LocalStorageManager.removeItem(LocalStorageKey.SAVE_PREVIOUS_ACCOUNT_INFO);
  }
  // This record has just been read from storage, so it isn't stored again.
  if (action.type === Account.TYPE_ACCOUNT_INIT) return;
  // Also runs after a sign-in or sign-out, following `userChanged`.
  for (const follower of accountFollowers()) follower.infoChanged?.(next);
  void storeAccount(next);
}

export const accountInfoSlice: Slice<AccountInfo> = { reducer: accountInfoReducer, afterUpdate: followChange };

/**
 * The hint to set a nickname needs a user with sign-in names; without them the result is empty.
 */
export function displayNickname({ nickname, accounts }: Partial<AccountInfo>): string {
  if (nickname) return nickname;
  return accounts?.length ? $st('account_nickname_not_set_tip') : '';
}

/**
 * Gives false while the favourites aren't known, and ignores exchange and market.
 */
export const isFavoriteSymbol = ({ favoriteSymbols }: Partial<AccountInfo>, base: string, quote: string): boolean =>
  favoriteSymbols?.some((symbol) => isSamePair(symbol, { base, quote })) ?? false;
