import { getTopKycLevelData, isUnderReview } from '@/core/account/kycStatus';
import { KYCLevelStatus, type KycInfo, type KycLevelInfo } from '@/lib/account/kycVocabulary';
import type { MessageKey } from '@/locales/en';

const { NOT_STARTED, PASSED, FAILED, HALF_FAILED } = KYCLevelStatus;

const levelsOf = (data: KycInfo): readonly KycLevelInfo[] => data.kycInfo?.levelInfo ?? [];

/** Refused for good, or for now. */
export const isRefusal = (result: KYCLevelStatus | undefined): boolean => result === FAILED || result === HALF_FAILED;

const isRefused = ({ result }: KycLevelInfo): boolean => isRefusal(result);

/** What the user has handed in wasn't accepted, and nothing else is looked at since. */
export const wasRefused = (data: KycInfo): boolean => levelsOf(data).some(isRefused) && !isUnderReview(data);

/**
 * What a user does next to be known: fill in the form, show documents, or look at what became of them. Whoever was
 * refused reads why before they try again.
 */
export function nextStep(data: KycInfo): 'levelOne' | 'levelTwo' | 'result' {
  if (levelsOf(data).some(isRefused) || isUnderReview(data) || data.kycLevel > 1) return 'result';
  return data.kycLevel === 0 ? 'levelOne' : 'levelTwo';
}

export interface Standing {
  level: number;
  state: KYCLevelStatus;
  /** Codes. */
  reasons: readonly string[];
  /** What the reviewers wrote. */
  details: readonly string[];
}

const NOTHING: Standing = { level: 0, state: NOT_STARTED, reasons: [], details: [] };

/** What the result page shows of the levels that the service tells of. */
export function standingOf(data: KycInfo): Standing {
  const levels = levelsOf(data);
  const top = getTopKycLevelData(levels);
  if (!top || levels.length > 2) return NOTHING;
  const standing = (level: number, { result, failReason = [], failReasonDetails = [] } = top): Standing => ({
    level,
    state: result,
    reasons: failReason,
    details: failReasonDetails,
  });
  if (levels.length === 1) return standing(top.result === PASSED ? top.level : 0);
  // Nobody gets to the second level before the first: what counts is why that was refused.
  const refused = top.result === NOT_STARTED && levels.find(isRefused);
  if (refused) return standing(0, refused);
  if (levels.every(({ result }) => result === NOT_STARTED)) return NOTHING;
  return standing(top.result === PASSED ? 2 : 1);
}

/** What wasn't accepted: whoever gave a number alone has shown no documents yet. Nothing for who wasn't refused. */
export function refusalText(data: KycInfo): MessageKey | undefined {
  if (!wasRefused(data)) return undefined;
  const hasShownDocuments = levelsOf(data).some((entry) => entry.level > 1 && isRefused(entry));
  return hasShownDocuments ? 'kyc_banner_refused' : 'kyc_banner_number_refused';
}
