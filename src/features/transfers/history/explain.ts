import type { Translate } from '@/core/i18n/translate';
import type { MessageKey } from '@/locales/en';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';

/** Explains the state of a deposit or withdrawal in an alert with one button. */
export const explain = ($st: Translate, title: string, text: MessageKey): void => {
  const confirmTitle = $st('button_ok');
  commonAlertShowObserve({ title, content: $st(text), confirmTitle, singleButton: true }).subscribe();
};
