/*
 * Shows a question that can be confirmed only after a tick, opened from a button.
 */
import { SecondEnterAlert } from '@/ui/alerts/SecondEnterAlert';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'SecondEnterAlert',
  from: '@/ui/alerts/SecondEnterAlert',
  use: 'A question whose right button works only after a tick. Emits true for it and false for every other way out.',
  states: [
    {
      title: 'waits for the tick',
      // The alert is created on the press, not on the draw. Its stream goes straight to report, so
      // the button shows true after a confirmation and false after any other way out.
      render: () => (
        <AnswerButton
          onPress={(report) =>
            SecondEnterAlert({
              title: 'High leverage',
              content: 'With this leverage a small move can use up the whole margin.',
              secondEnterText: 'I know that I can lose the whole amount',
              leftText: 'Cancel',
              rightText: 'Continue',
            }).subscribe(report)
          }
        />
      ),
    },
  ],
};
