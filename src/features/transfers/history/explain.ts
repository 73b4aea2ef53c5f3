import type { Translate } from '@/core/i18n/translate';
import type { MessageKey } from '@/locales/en';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';

/** What a state means, in a sheet with one button. */
export const explain = ($st: Translate, title: string, text: MessageKey): void => {
  const confirmTitle = $st('button_ok');
  commonAlertShowObserve({ title, content: $st(text), confirmTitle, singleButton: true }).subscribe();
};
