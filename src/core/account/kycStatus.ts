import { KYCLevelStatus, type KycInfo, type KycLevelInfo } from '@/lib/account/kycVocabulary';
import { KYCStatus } from './accountInfo';

const highest = (levels: readonly KycLevelInfo[]): KycLevelInfo | undefined =>
  levels.reduce<KycLevelInfo | undefined>((top, level) => (top && top.level >= level.level ? top : level), undefined);

export const passedLevel = ({ kycInfo }: KycInfo): KycLevelInfo | undefined =>
  highest((kycInfo?.levelInfo ?? []).filter(({ result }) => result === KYCLevelStatus.PASSED));

/** Only the highest level counts: a lower one may be under review for ever. */
export const isUnderReview = (data: KycInfo | undefined): boolean =>
  highest(data?.kycInfo?.levelInfo ?? [])?.result === KYCLevelStatus.REVIEWING;

export function kycStatusOf(data: KycInfo): KYCStatus {
  const level = passedLevel(data)?.level;
  if (!data.isOpenRegion) return level === undefined ? KYCStatus.old_user_no_KYC : KYCStatus.old_user_kyc;
  if (level === 1) return KYCStatus.level_1;
  if (level === 2) return KYCStatus.level_2;
  return data.isNewUser ? KYCStatus.no_KYC : KYCStatus.old_user_no_KYC;
}
