import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { QuestionnaireStatus } from '@/lib/account/questionnaire';
import { openBaseTextSheet } from '@/ui/sheets/openBaseTextSheet';
import type { AppSheet } from '@/ui/sheets/StackBottomSheet';

interface Tips {
  type: QuestionnaireStatus;
  /** Follows the main button. */
  onNext?: () => void;
}

/** Stops a withdrawal until the questionnaire is filled in and accepted. */
export function openQuestionnaireTipsSheet(appSheet: AppSheet, $st: Translate, { type, onNext }: Tips): void {
  const cancel = { text: $st('button_not_now'), action: appSheet.dismissAll };
  const goOn = (act?: () => void) => () => {
    appSheet.dismissAll();
    act?.();
    onNext?.();
  };
  if (type === 'required') {
    openBaseTextSheet(appSheet, {
      title: $st('questionnaire_sheet_required_title'),
      desc: $st('questionnaire_sheet_required_desc'),
      actions: [
        cancel,
        { text: $st('fill_out'), primary: true, action: goOn(() => navigate(MainRouterName.QuestionnairePage)) },
      ],
    });
  } else {
    openBaseTextSheet(appSheet, {
      title: $st('questionnaire_reviewing_title'),
      desc: $st('questionnaire_sheet_reviewing_desc'),
      actions: [cancel, { text: $st('dw_warning_contact'), primary: true, action: goOn() }],
    });
  }
}
