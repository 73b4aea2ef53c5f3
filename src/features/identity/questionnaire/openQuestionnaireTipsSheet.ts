/*
 * Explains in a sheet why a withdrawal can't start yet, and offers the step that helps. The status
 * picks the texts from a table, and the same status decides whether the main button leads to the
 * questionnaire or to the support chat.
 */
import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { openBaseTextSheet } from '@/ui/sheets/openBaseTextSheet';
import type { AppSheet } from '@/ui/sheets/StackBottomSheet';

/**
 * Its keys are the only statuses that the function takes, so a caller has to rule out the others
 * first, such as 'complete'.
 */
const TIPS = {
  required: {
    title: 'questionnaire_sheet_required_title',
    desc: 'questionnaire_sheet_required_desc',
    action: 'fill_out',
  },
  reviewing: {
    title: 'questionnaire_reviewing_title',
    desc: 'questionnaire_sheet_reviewing_desc',
    action: 'dw_warning_contact',
  },
} as const;

/** Opens a sheet that says why the user can't withdraw yet: the questionnaire is missing or under review. */
export function openQuestionnaireTipsSheet(
  appSheet: AppSheet,
  $st: Translate,
  status: keyof typeof TIPS,
  openChat: () => void,
): void {
  const { title, desc, action } = TIPS[status];
  const goOn = () => {
    // The sheets go first, or they would still be open over the chat or the page.
    appSheet.dismissAll();
    if (status === 'reviewing') openChat();
    else navigate(MainRouterName.QuestionnairePage);
  };
  openBaseTextSheet(appSheet, {
    title: $st(title),
    desc: $st(desc),
    actions: [
      { text: $st('button_not_now'), action: appSheet.dismissAll },
      { text: $st(action), primary: true, action: goOn },
    ],
  });
}
