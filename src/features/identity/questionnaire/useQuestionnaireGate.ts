import { useCallback } from 'react';
import { from } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useSupportChat } from '@/features/support';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { openQuestionnaireTipsSheet } from './openQuestionnaireTipsSheet';
import { getQuestionnaireStatus } from './status';

/**
 * Runs the beginning of a withdrawal, unless the questionnaire stands before it. Each press asks the service: what was
 * known at the start may be old, and a press after a failure tries again.
 */
export function useQuestionnaireGate(): (withdraw: () => void) => void {
  const appSheet = useAppSheet();
  const $st = useStr();
  const openChat = useSupportChat();
  return useCallback(
    (withdraw) => {
      ProgressHud.during(from(getQuestionnaireStatus())).subscribe({
        next: (status) => {
          if (status === 'required' || status === 'reviewing')
            openQuestionnaireTipsSheet(appSheet, $st, status, openChat);
          else withdraw();
        },
        error: () => {},
      });
    },
    [appSheet, $st, openChat],
  );
}
