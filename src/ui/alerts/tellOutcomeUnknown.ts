import { $st } from '@/core/i18n/translate';
import { NormalAlert } from './NormalAlert';
import { SingleAlert } from './SingleAlert';

interface LostAnswer {
  /** What nobody knows: "We can't tell if your order was placed". Without it: whether this worked. */
  title?: string;
  /** Where people can see what is true, and that they look there before they try again. */
  text: string;
  /** The way there. Absent where it is on the screen already. */
  check?: { text: string; open: () => void };
}

/**
 * The answer to a change was lost (`isOutcomeUnknown`): it may have been made or not. Whoever calls this empties the
 * form, or closes the sheet, so that nothing is sent a second time unseen.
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
