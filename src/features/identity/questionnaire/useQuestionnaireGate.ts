import { useCallback } from 'react';
import { from } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { openQuestionnaireTipsSheet } from './openQuestionnaireTipsSheet';
import { getQuestionnaireStatus } from './status';

/**
 * Runs the beginning of a withdrawal, unless the questionnaire stands before it. Each press asks the service: what was
 * known at the start may be old, and a press after a failure tries again.
 */
export function useQuestionnaireGate(onContact?: () => void): (withdraw: () => void) => void {
  const appSheet = useAppSheet();
  const $st = useStr();
  return useCallback(
    (withdraw) => {
      ProgressHud.during(from(getQuestionnaireStatus())).subscribe({
        next: (type) => {
          if (type === 'required') openQuestionnaireTipsSheet(appSheet, $st, { type });
          else if (type === 'reviewing') openQuestionnaireTipsSheet(appSheet, $st, { type, onNext: onContact });
          else withdraw();
        },
        error: () => {},
      });
    },
    [appSheet, $st, onContact],
  );
}
