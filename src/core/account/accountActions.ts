/*
 * Names the actions that change the account in the store, and ties each name to the type of its
 * data. AccountPayloads is the source for the rest: the action types, the union of actions and the
 * check in dispatchAccount are all derived from it. A new action therefore needs a constant and an
 * entry there before it can be dispatched through dispatchAccount.
 */
import type { KycInfo } from '@/lib/account/kycVocabulary';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { dispatch } from '../store/AppState';
import type { AccountInfo, FavoriteSymbol } from './accountInfo';

/**
 * These strings are also the keys of AccountPayloads, so each must be unique. Their spelling
 * follows no single pattern, so use the constants rather than typing the text.
 */
export const TYPE_ACCOUNT_INIT = 'type_account_init';
export const TYPE_ACCOUNT_SIGN_IN = 'type_account_sign_in';
export const TYPE_ACCOUNT_SIGN_OUT = 'type_account_sign_out';
export const TYPE_ACCOUNT_REFRESH_INFO = 'type_account_refresh_info';
export const TYPE_ACCOUNT_REFRESH_OTP = 'type_account_refresh_otp';
export const TYPE_ACCOUNT_REFRESH_REFERRAL_CODE = 'type_account_refresh_referral_code';
export const TYPE_ACCOUNT_REFRESH_API_KEY = 'type_account_refresh_api_key';
export const TYPE_ACCOUNT_UPDATE_NICKNAME = 'type_account_update_nickname';
export const TYPE_ACCOUNT_UPDATE_AVATAR = 'type_account_update_avatar';
export const TYPE_ACCOUNT_PROFIT_MODEL = 'type_account_profit_model';
export const TYPE_ACCOUNT_USER_KYC = 'type_account_kyc_info';
export const TYPE_ACCOUNT_REFRESH_FAVORITE_SYMBOL = 'type_account_refresh_favorite_symbol';
export const TYPE_ACCOUNT_ADD_FAVORITE_SYMBOL = 'type_account_add_favorite_symbol';
export const TYPE_ACCOUNT_REMOVE_FAVORITE_SYMBOL = 'type_account_remove_favorite_symbol';
export const TYPE_ACCOUNT_MEMBERSHIP = 'TYPE_ACCOUNT_MEMBERSHIP';
export const TYPE_ACCOUNT_FSA_RISK_PLAN = 'TYPE_ACCOUNT_FSA_RISK_PLAN';
export const TYPE_ACCOUNT_PASS_LCE = 'TYPE_ACCOUNT_PASS_LCE';
export const TYPE_ACCOUNT_REBATE_LEVEL = 'TYPE_ACCOUNT_REBATE_LEVEL';
export const TYPE_ADDRESS_WHITE_LIST_ONLY = 'TYPE_ADDRESS_WHITE_LIST_ONLY';
export const TYPE_ACCOUNT_UNBIND = 'TYPE_ACCOUNT_UNBIND';
export const TYPE_ACCOUNT_PERMISSION_INFO = 'TYPE_ACCOUNT_PERMISSION_INFO';

/**
 * The bank info type has no entry in AccountPayloads, so dispatchAccount doesn't accept it.
 */
export const AccountInfoConstants = {
  TYPE_ACCOUNT_INIT,
  TYPE_ACCOUNT_SIGN_IN,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_REFRESH_INFO,
  TYPE_ACCOUNT_REFRESH_OTP,
  TYPE_ACCOUNT_REFRESH_REFERRAL_CODE,
  TYPE_ACCOUNT_REFRESH_API_KEY,
  TYPE_ACCOUNT_UPDATE_NICKNAME,
  TYPE_ACCOUNT_UPDATE_AVATAR,
  TYPE_ACCOUNT_PROFIT_MODEL,
  TYPE_ACCOUNT_USER_KYC,
  TYPE_ACCOUNT_REFRESH_FAVORITE_SYMBOL,
  TYPE_ACCOUNT_ADD_FAVORITE_SYMBOL,
  TYPE_ACCOUNT_REMOVE_FAVORITE_SYMBOL,
  TYPE_ACCOUNT_MEMBERSHIP,
  TYPE_ACCOUNT_REBATE_LEVEL,
  TYPE_ACCOUNT_UNBIND,
  TYPE_ACCOUNT_USER_BANK_INFO: 'type_account_bank_info',
} as const;

/**
 * Picks fields with the types they have in AccountInfo, so a change there carries over to the
 * payloads.
 */
type Fields<K extends keyof AccountInfo> = Pick<AccountInfo, K>;

/** Data of each account action. */
export interface AccountPayloads {
  /**
   * May come without a userId when nobody is signed in. The account manager then fills in the
   * favourites kept on the device.
   */
  [TYPE_ACCOUNT_INIT]: Partial<AccountInfo>;
  [TYPE_ACCOUNT_SIGN_IN]: Partial<AccountInfo>;
  /**
   * Signing out carries no data, but dispatchAccount still needs its second argument, so callers
   * pass an empty text.
   */
  [TYPE_ACCOUNT_SIGN_OUT]: '';
  [TYPE_ACCOUNT_UNBIND]: Partial<AccountInfo>;
  [TYPE_ACCOUNT_REFRESH_INFO]: Partial<AccountInfo>;
  [TYPE_ACCOUNT_REFRESH_OTP]: Fields<'otpState'>;
  [TYPE_ACCOUNT_REFRESH_REFERRAL_CODE]: Fields<'referralCode'>;
  [TYPE_ACCOUNT_REFRESH_API_KEY]: Fields<'apiKey'>;
  [TYPE_ACCOUNT_PROFIT_MODEL]: Fields<'profitModel'>;
  [TYPE_ACCOUNT_UPDATE_NICKNAME]: Fields<'nickname'>;
  [TYPE_ACCOUNT_UPDATE_AVATAR]: Fields<'avatar'>;
  [TYPE_ACCOUNT_USER_KYC]: { kycData: KycInfo };
  [TYPE_ACCOUNT_REFRESH_FAVORITE_SYMBOL]: { favoriteSymbols: FavoriteSymbol[] };
  /**
   * Takes one symbol or a list, so whoever handles it must tell the two apart.
   */
  [TYPE_ACCOUNT_ADD_FAVORITE_SYMBOL]: FavoriteSymbol | FavoriteSymbol[];
  /**
   * Removing needs only the name of the pair, not the whole favourite.
   */
  [TYPE_ACCOUNT_REMOVE_FAVORITE_SYMBOL]: PairName;
  [TYPE_ACCOUNT_MEMBERSHIP]: Fields<'membership'>;
  [TYPE_ACCOUNT_FSA_RISK_PLAN]: Fields<'fsaRiskPlanStatus'>;
  [TYPE_ACCOUNT_PASS_LCE]: Fields<'passLCExam'>;
  [TYPE_ACCOUNT_REBATE_LEVEL]: Fields<'rebateLevel'>;
  [TYPE_ADDRESS_WHITE_LIST_ONLY]: Fields<'whitelistStatus'>;
  [TYPE_ACCOUNT_PERMISSION_INFO]: Fields<'permissionInfo'>;
}

export type AccountActionType = keyof AccountPayloads;

/**
 * Builds one { type, data } object type per entry and joins them into a union. Checking the type
 * thus narrows the data: after a match with TYPE_ACCOUNT_REMOVE_FAVORITE_SYMBOL, data is a
 * PairName.
 */
export type AccountAction = { [T in AccountActionType]: { type: T; data: AccountPayloads[T] } }[AccountActionType];

/** `dispatch` for account actions, which checks the type of their data. */
export const dispatchAccount = <T extends AccountActionType>(type: T, data: AccountPayloads[T]): void =>
  dispatch(type, data);
