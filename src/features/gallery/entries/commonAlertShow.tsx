/*
 * Opens confirmation sheets through commonAlertShowObserve and reports what their streams emit.
 * The states share texts and spread it first, so that a field written after it wins: 'Got it'
 * replaces 'Pause' in the single-button state.
 */
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

const texts = {
  title: 'Pause this bot?',
  content: 'Its open orders are cancelled. You can start it again at any time.',
  confirmTitle: 'Pause',
  defaultSnapPoints: [320],
};

export const entry: GalleryEntry = {
  name: 'commonAlertShow',
  from: '@/ui/sheets/commonAlertShow',
  use: 'A confirmation in a sheet above everything, by callbacks; commonAlertShowObserve emits "1" or "0".',
  states: [
    {
      title: 'question',
      render: () => <AnswerButton onPress={(report) => commonAlertShowObserve(texts).subscribe(report)} />,
    },
    {
      title: 'tick',
      render: () => (
        <AnswerButton
          onPress={(report) =>
            commonAlertShowObserve({
              ...texts,
              checkBoxText: 'Don’t ask again',
              // Ticking is reported when it changes, apart from the stream's answer, so 'ticked
              // true' can appear before the sheet is answered.
              onCheckStateChanged: (ticked) => report(`ticked ${ticked}`),
            }).subscribe(report)
          }
        />
      ),
    },
    {
      title: 'single button',
      render: () => (
        <AnswerButton
          onPress={(report) =>
            commonAlertShowObserve({ ...texts, singleButton: true, confirmTitle: 'Got it' }).subscribe(report)
          }
        />
      ),
    },
    {
      title: 'replaced by the next',
      // Opens two sheets in one press without waiting for an answer, to show what becomes of the
      // first when the second arrives.
      render: () => (
        <AnswerButton
          onPress={(report) => {
            // The prefix tells the two streams apart, since both write to the same report.
            commonAlertShowObserve({ ...texts, title: 'First' }).subscribe((answer) => report(`first ${answer}`));
            commonAlertShowObserve({ ...texts, title: 'Second' }).subscribe((answer) => report(`second ${answer}`));
          }}
        />
      ),
    },
  ],
};
