import { useCallback } from 'react';
import { useKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import { useComingSoonSheet } from '@/ui/sheets/useComingSoonSheet';

/** What the identity check says of a user whose social security number it lacks. */
const NO_NUMBER = 'EMPTYSSN';

/** The action, once the user's social security number is known; before that they are asked for it. */
export function useSSNCallback(): (action: () => void) => void {
  const $st = useStr();
  const showComingSoon = useComingSoonSheet();
  const isMissing = useKycData()?.kycInfo?.levelInfo?.some(({ failReason }) => failReason?.includes(NO_NUMBER));
  return useCallback(
    (action) => {
      if (!isMissing) return action();
      showComingSoon($st('ssn_sheet_title'));
    },
    [isMissing, showComingSoon, $st],
  );
}
