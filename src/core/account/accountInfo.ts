import type { SignInName } from '@/lib/account/accountVocabulary';
import type { KycInfo, KycLevelInfo } from '@/lib/account/kycVocabulary';
import type { OtpState } from '@/lib/account/verifyVocabulary';
import type { WhiteListStatus } from '@/lib/account/wireWhiteList';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { EConfigVersion } from '../host/hostTables';
import type { Membership, RebateLevelInfo } from './membershipLevels';

export { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
export { OtpState, ThirdAccountType as ThirdType } from '@/lib/account/verifyVocabulary';

/** What a user's identity checks allow. */
export const KYCStatus = {
  /** Not known yet. */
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
  /** Two letters. */
  code: string;
  name: string;
  cname: string;
  twName: string;
  /** Three letters. */
  codeAlpha3: string;
  /** Without "+". */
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

/** How the last user signed in; kept for the sign-in page when nobody is signed in. */
export interface RememberedSignIn {
  isSavedPrevious?: boolean;
  previousAccounts?: SignInName[];
  phoneAreaCode?: string;
  countryInfo?: CountryInfo;
}

/** The user who is signed in. Without `userId` it is nobody; until `isInitialized` it isn't known. */
export interface AccountInfo extends RememberedSignIn {
  isInitialized: boolean;
  userId?: string;
  /** The number that people see. */
  uid?: string;
  accounts?: SignInName[];
  nickname?: string;
  avatar?: string;
  createTime?: number;
  migrateTime?: number;
  /** An Apple or Google identity is bound. */
  thirdType?: boolean;
  /** The user's key for the app's own spot market. */
  apiKey?: AccountApiKey;
  /** Absent until it is known. */
  otpState?: OtpState;
  referralCode?: string;
  profitModel?: unknown;
  kycData?: KycInfo;
  kycStatus?: KYCStatus;
  /** The highest level that is passed. */
  validKYCLevelInfo?: KycLevelInfo;
  riskLevel?: AccountRiskLevel;
  membership?: Membership;
  /** Newest first. */
  favoriteSymbols?: FavoriteSymbol[];
  fsaRiskPlanStatus?: unknown;
  passLCExam?: boolean;
  rebateLevel?: RebateLevelInfo;
  /** On: withdrawals go to whitelisted addresses alone. Absent until it is known. */
  whitelistStatus?: WhiteListStatus;
  permissionInfo?: Record<string, boolean>;
  /** The edition that the account belongs to. */
  app?: EConfigVersion;
}
