import { useCallback } from 'react';
import { from } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useSupportChat } from '@/features/support';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { openQuestionnaireTipsSheet } from './openQuestionnaireTipsSheet';
import { getQuestionnaireStatus } from './status';

/**
 * Starts a withdrawal, unless the user has to answer the questionnaire first or their answers are under review. Each
 * press asks the service: an earlier answer may be out of date, and after a failure another press tries again.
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
