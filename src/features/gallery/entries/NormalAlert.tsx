/*
 * Shows the two-button question in the gallery: pressing an AnswerButton opens the alert, and the
 * stream that the alert returns carries the answer back to the button through report.
 */
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

/**
 * Shared by the states, which spread it and override only the fields they are about.
 */
const question = {
  title: 'Verification needed',
  content: 'To trade you need identity level 2. It takes about three minutes.',
  leftText: 'Cancel',
  rightText: 'Confirm',
};

export const entry: GalleryEntry = {
  name: 'NormalAlert',
  from: '@/ui/alerts/NormalAlert',
  use: 'A question with two buttons above the app. Emits "left" or "right", and "left" when people go back.',
  states: [
    { title: 'question', render: () => <AnswerButton onPress={(report) => NormalAlert(question).subscribe(report)} /> },
    {
      title: 'long text',
      // Twelve copies of the content, joined by spaces, and longer button texts show how the
      // layout copes.
      render: () => (
        <AnswerButton
          onPress={(report) =>
            NormalAlert({
              ...question,
              content: Array(12).fill(question.content).join(' '),
              leftText: 'Continue with the current price',
              rightText: 'Check my order again',
            }).subscribe(report)
          }
        />
      ),
    },
    {
      title: 'replaced by the next',
      render: () => (
        <AnswerButton
          onPress={(report) => {
            // Both alerts open in one press. The prefix tells whose answer arrives, for example
            // "first left" or "second right".
            NormalAlert({ ...question, title: 'First' }).subscribe((answer) => report(`first ${answer}`));
            NormalAlert({ ...question, title: 'Second' }).subscribe((answer) => report(`second ${answer}`));
          }}
        />
      ),
    },
  ],
};
