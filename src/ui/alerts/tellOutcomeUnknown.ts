import { $st } from '@/core/i18n/translate';
import { NormalAlert } from './NormalAlert';
import { SingleAlert } from './SingleAlert';

interface LostAnswer {
  /**
   * Names what isn't known, such as "We can't tell if your order was placed". By default it says that the outcome isn't
   * known.
   */
  title?: string;
  /** Says where the user can see what really happened, and that they should look there before they try again. */
  text: string;
  /** Button that opens the place where the user can look. Absent when that place is already on the screen. */
  check?: { text: string; open: () => void };
}

/**
 * Tells the user that the answer to a change was lost (`isOutcomeUnknown`), so that the change may have been made or
 * not. The caller then empties the form or closes the sheet, so that nothing is sent twice by mistake.
 */
export function tellOutcomeUnknown({ title = $st('outcome_unknown_title'), text, check }: LostAnswer): void {
  const enterText = $st('button_ok');
  const notice = { title, content: text, ofApp: true };
  if (!check) {
    SingleAlert({ ...notice, enterText }).subscribe();
    return;
  }
  NormalAlert({ ...notice, leftText: enterText, rightText: check.text }).subscribe((answer) => {
    if (answer === 'right') check.open();
  });
}
