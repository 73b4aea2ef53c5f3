import type { SignInName } from '@/lib/account/accountVocabulary';
import type { KycInfo, KycLevelInfo } from '@/lib/account/kycVocabulary';
import type { OtpState } from '@/lib/account/verifyVocabulary';
import type { WhiteListStatus } from '@/lib/account/wireWhiteList';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { EConfigVersion } from '../host/hostTables';
import type { Membership, RebateLevelInfo } from './membershipLevels';

export { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
export { OtpState, ThirdAccountType as ThirdType } from '@/lib/account/verifyVocabulary';

/** How far a user's identity is verified. */
export const KYCStatus = {
  /** The state isn't known yet. */
  loading: 'loading',
  old_user_no_KYC: 'no_KYC_old_user',
  old_user_kyc: 'old_user_kyc',
  no_KYC: 'no_KYC',
  level_1: 'level_1',
  level_2: 'level_2',
} as const;
export type KYCStatus = (typeof KYCStatus)[keyof typeof KYCStatus];

export const AccountRiskLevel = { low: 'low', medium: 'medium', high: 'high' } as const;
export type AccountRiskLevel = (typeof AccountRiskLevel)[keyof typeof AccountRiskLevel];

export interface FavoriteSymbol extends PairName {
  exchange?: string;
  market?: string;
}

export const isSamePair = (one: PairName, other: PairName): boolean =>
  one.base === other.base && one.quote === other.quote;

export interface AccountApiKey {
  exchange?: string;
  key_id?: string;
  alias: string;
}

export interface CountryInfo {
  /** Country code of two letters. */
  code: string;
  name: string;
  cname: string;
  twName: string;
  /** Country code of three letters. */
  codeAlpha3: string;
  /** Area code for phone calls, without "+". */
  phoneAreaCode: string;
}

export const USAPhoneConfig: CountryInfo = {
  code: 'US',
  name: 'United States of America',
  cname: '美国',
  twName: '美國',
  codeAlpha3: 'USA',
  phoneAreaCode: '1',
};

/** How the last user signed in. The sign-in page uses it while nobody is signed in. */
export interface RememberedSignIn {
  isSavedPrevious?: boolean;
  previousAccounts?: SignInName[];
  phoneAreaCode?: string;
  countryInfo?: CountryInfo;
}

/** The signed-in user. Without `userId`, nobody is signed in; before `isInitialized`, that isn't known. */
export interface AccountInfo extends RememberedSignIn {
  isInitialized: boolean;
  userId?: string;
  /** Id that the user sees. */
  uid?: string;
  accounts?: SignInName[];
  nickname?: string;
  avatar?: string;
  createTime?: number;
  migrateTime?: number;
  /** Whether an Apple or Google account is connected. */
  thirdType?: boolean;
  /** The user's key for the spot market. */
  apiKey?: AccountApiKey;
  /** State of the user's authenticator; absent until it is known. */
  otpState?: OtpState;
  referralCode?: string;
  profitModel?: unknown;
  kycData?: KycInfo;
  kycStatus?: KYCStatus;
  /** The highest level of identity verification that the user has passed. */
  validKYCLevelInfo?: KycLevelInfo;
  riskLevel?: AccountRiskLevel;
  membership?: Membership;
  /** Favourite pairs, the newest first. */
  favoriteSymbols?: FavoriteSymbol[];
  fsaRiskPlanStatus?: unknown;
  passLCExam?: boolean;
  rebateLevel?: RebateLevelInfo;
  /** Whether withdrawals only go to whitelisted addresses; absent until it is known. */
  whitelistStatus?: WhiteListStatus;
  permissionInfo?: Record<string, boolean>;
  /** The edition that the account belongs to. */
  app?: EConfigVersion;
}
