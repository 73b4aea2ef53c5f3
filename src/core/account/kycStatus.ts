import { KYCLevelStatus, type KycInfo, type KycLevelInfo, UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { type AccountInfo, KYCStatus } from './accountInfo';

/** The entry of the highest identity level. */
export const getTopKycLevelData = (levelInfo: readonly KycLevelInfo[] = []): KycLevelInfo | undefined =>
  levelInfo.reduce<KycLevelInfo | undefined>(
    (top, level) => (top && top.level >= level.level ? top : level),
    undefined,
  );

export const passedLevel = ({ kycInfo }: KycInfo): KycLevelInfo | undefined =>
  getTopKycLevelData(kycInfo?.levelInfo?.filter(({ result }) => result === KYCLevelStatus.PASSED));

/**
 * Whether the user's identity is being reviewed. Only the highest level counts: a lower one can stay under review
 * forever.
 */
export const isUnderReview = (data: KycInfo | undefined): boolean =>
  getTopKycLevelData(data?.kycInfo?.levelInfo)?.result === KYCLevelStatus.REVIEWING;

export function kycStatusOf(data: KycInfo): KYCStatus {
  const level = passedLevel(data)?.level;
  if (!data.isOpenRegion) return level === undefined ? KYCStatus.old_user_no_KYC : KYCStatus.old_user_kyc;
  if (level === 1) return KYCStatus.level_1;
  if (level === 2) return KYCStatus.level_2;
  return data.isNewUser ? KYCStatus.no_KYC : KYCStatus.old_user_no_KYC;
}

/** The identity record, if the service has sent it in this run of the app. */
export const knownKycData = ({ kycData }: Partial<AccountInfo>): KycInfo | undefined =>
  kycData === UNKNOWN_KYC ? undefined : kycData;

/**
 * The user's identity level. `undefined` while it isn't known, which doesn't mean "too low". A stored level 2 counts at
 * once, since a level can only have risen.
 */
export const kycLevelOf = (account: Partial<AccountInfo>): number | undefined =>
  knownKycData(account)?.kycLevel ?? (account.kycStatus === KYCStatus.level_2 ? 2 : undefined);
