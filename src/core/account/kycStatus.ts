import { KYCLevelStatus, type KycInfo, type KycLevelInfo, UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { type AccountInfo, KYCStatus } from './accountInfo';

/** The entry of the highest level. */
export const getTopKycLevelData = (levelInfo: readonly KycLevelInfo[] = []): KycLevelInfo | undefined =>
  levelInfo.reduce<KycLevelInfo | undefined>(
    (top, level) => (top && top.level >= level.level ? top : level),
    undefined,
  );

export const passedLevel = ({ kycInfo }: KycInfo): KycLevelInfo | undefined =>
  getTopKycLevelData(kycInfo?.levelInfo?.filter(({ result }) => result === KYCLevelStatus.PASSED));

/** Only the highest level counts: a lower one may be under review for ever. */
export const isUnderReview = (data: KycInfo | undefined): boolean =>
  getTopKycLevelData(data?.kycInfo?.levelInfo)?.result === KYCLevelStatus.REVIEWING;

export function kycStatusOf(data: KycInfo): KYCStatus {
  const level = passedLevel(data)?.level;
  if (!data.isOpenRegion) return level === undefined ? KYCStatus.old_user_no_KYC : KYCStatus.old_user_kyc;
  if (level === 1) return KYCStatus.level_1;
  if (level === 2) return KYCStatus.level_2;
  return data.isNewUser ? KYCStatus.no_KYC : KYCStatus.old_user_no_KYC;
}

/** What the service has told in this run of the app. */
export const knownKycData = ({ kycData }: Partial<AccountInfo>): KycInfo | undefined =>
  kycData === UNKNOWN_KYC ? undefined : kycData;

/**
 * The identity level of a user. While it isn't known it is `undefined`, which is not "too low": the stored status can
 * only have risen since.
 */
export const kycLevelOf = (account: Partial<AccountInfo>): number | undefined =>
  knownKycData(account)?.kycLevel ?? (account.kycStatus === KYCStatus.level_2 ? 2 : undefined);
