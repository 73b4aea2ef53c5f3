import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { AccountInfoTag, AccountType } from '@/lib/account/accountVocabulary';
import type { KycInfo } from '@/lib/account/kycVocabulary';
import { EConfigVersion } from '../host/hostTables';
import { useAppSelector } from '../store/AppState';
import { AccountManager } from './AccountManager';
import { type AccountApiKey, type AccountInfo, OtpState } from './accountInfo';
import { type GotoOptions, gotoSignInOrSignUp } from './gotoSignIn';
import { isUnderReview, kycLevelOf } from './kycStatus';

export const useAccountInfo = (): AccountInfo => useAppSelector((state) => state.accountInfo);

/**
 * The user's key alone. Components for balances and prices use it, so that they don't draw again when other account
 * data changes.
 */
export const useApiKey = (): AccountApiKey | undefined => useAppSelector((state) => state.accountInfo.apiKey);

export const useAccountInfoKYC = (): KycInfo | undefined => useAppSelector((state) => state.accountInfo.kycData);

/**
 * The user's identity level, from 0 to 2. `undefined` while it isn't known: then nobody is asked to verify their
 * identity.
 */
export const useKycLevel = (): number | undefined => useAppSelector((state) => kycLevelOf(state.accountInfo));

/** The edition that the signed-in user belongs to. Both are false until a signed-in user is known. */
export function useUserVersion(): { isV1: boolean; isV2: boolean } {
  const app = useAppSelector((state) => state.accountInfo.app);
  return { isV1: app === EConfigVersion.v1, isV2: app === EConfigVersion.v2 };
}

export function useGotoSignInOrSignUp(): (options?: GotoOptions) => void {
  const navigation = useNavigation();
  return useCallback((options) => gotoSignInOrSignUp(navigation, options), [navigation]);
}

export type AccountData = [
  email: string,
  phone: string,
  masterAccount: string,
  masterType: AccountType,
  isAuthenticatorMissing: boolean,
];

export function accountDataOf({ accounts = [], otpState }: Partial<AccountInfo>): AccountData {
  const last = (type: AccountType) => accounts.findLast((each) => each.account_type === type)?.account ?? '';
  const master = accounts.findLast((each) => each.account_info_tag === AccountInfoTag.master);
  return [
    last(AccountType.email),
    last(AccountType.phoneNumber),
    master?.account ?? '',
    master?.account_type ?? AccountType.email,
    accounts.length > 0 && otpState !== OtpState.BOUND,
  ];
}

/** The email address and phone number that the user signs in with, and whether they have no authenticator. */
export function useAccountData(): AccountData {
  const accounts = useAppSelector((state) => state.accountInfo.accounts);
  const otpState = useAppSelector((state) => state.accountInfo.otpState);
  return accountDataOf({ accounts, otpState });
}

/** Whether the user must add an email address, and the phone number that they sign in with. */
export function useAccountBindEmail(): [mustBind: boolean, masterAccount: string] {
  const accounts = useAppSelector((state) => state.accountInfo.accounts) ?? [];
  const master = accounts.find((each) => each.account_info_tag === AccountInfoTag.master);
  const mustBind =
    accounts.length === 1 && master?.account_type === AccountType.phoneNumber && master.account.startsWith('+86');
  return mustBind ? [true, master.account] : [false, ''];
}

const REVIEW_INTERVAL = 20_000;

/** Reads the identity record every 20 seconds while the user's identity is being reviewed. */
export function useKycReviewPolling(): void {
  const userId = useAppSelector((state) => state.accountInfo.userId);
  const isReviewing = useAppSelector((state) => isUnderReview(state.accountInfo.kycData));
  useEffect(() => {
    if (!userId || !isReviewing) return;
    const timer = setInterval(() => AccountManager.shared.requestUserKYCData(userId), REVIEW_INTERVAL);
    return () => clearInterval(timer);
  }, [userId, isReviewing]);
}
