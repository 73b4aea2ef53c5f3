import { getTopKycLevelData, isUnderReview } from '@/core/account/kycStatus';
import { KYCLevelStatus, type KycInfo, type KycLevelInfo } from '@/lib/account/kycVocabulary';
import type { MessageKey } from '@/locales/en';

const { NOT_STARTED, PASSED, FAILED, HALF_FAILED } = KYCLevelStatus;

const levelsOf = (data: KycInfo): readonly KycLevelInfo[] => data.kycInfo?.levelInfo ?? [];

/** Whether a check was refused, for good or with another try. */
export const isRefusal = (result: KYCLevelStatus | undefined): boolean => result === FAILED || result === HALF_FAILED;

const isRefused = ({ result }: KycLevelInfo): boolean => isRefusal(result);

/** Whether the user's check was refused, and nothing is under review since. */
export const wasRefused = (data: KycInfo): boolean => levelsOf(data).some(isRefused) && !isUnderReview(data);

/**
 * The user's next step in the identity check: the form, the documents, or the result. After a refusal that is the
 * result, where they read the reason before they try again.
 */
export function nextStep(data: KycInfo): 'levelOne' | 'levelTwo' | 'result' {
  if (levelsOf(data).some(isRefused) || isUnderReview(data) || data.kycLevel > 1) return 'result';
  return data.kycLevel === 0 ? 'levelOne' : 'levelTwo';
}

export interface Standing {
  level: number;
  state: KYCLevelStatus;
  /** Codes of the reasons for a refusal. */
  reasons: readonly string[];
  /** Texts that the reviewers wrote. */
  details: readonly string[];
}

const NOTHING: Standing = { level: 0, state: NOT_STARTED, reasons: [], details: [] };

/** Level and state that the result page shows, worked out from the records of all levels. */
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
  // Nobody reaches the second level before the first. So the refusal of the first counts.
  const refused = top.result === NOT_STARTED && levels.find(isRefused);
  if (refused) return standing(0, refused);
  if (levels.every(({ result }) => result === NOT_STARTED)) return NOTHING;
  return standing(top.result === PASSED ? 2 : 1);
}

/**
 * Text that says what was refused: the documents, or only the number if the user hasn't shown documents yet. Nothing
 * without a refusal.
 */
export function refusalText(data: KycInfo): MessageKey | undefined {
  if (!wasRefused(data)) return undefined;
  const hasShownDocuments = levelsOf(data).some((entry) => entry.level > 1 && isRefused(entry));
  return hasShownDocuments ? 'kyc_banner_refused' : 'kyc_banner_number_refused';
}
