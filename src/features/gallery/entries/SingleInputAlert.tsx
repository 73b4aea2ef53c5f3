/*
 * Opens an alert with a text field that is already filled and passes what its stream emits to
 * report. The starting text takes up 13 of the 200 characters that maxLength names.
 */
import { SingleInputAlert } from '@/ui/alerts/SingleInputAlert';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'SingleInputAlert',
  from: '@/ui/alerts/SingleInputAlert',
  use: 'Asks for a text of several lines. Emits the text, or undefined when people leave.',
  states: [
    {
      title: 'note',
      render: () => (
        <AnswerButton
          onPress={(report) =>
            SingleInputAlert({
              title: 'Note for this bot',
              maxLength: 200,
              defaultContent: 'Buys the dips',
              cancelName: 'Skip',
              okName: 'Submit',
            }).subscribe(report)
          }
        />
      ),
    },
  ],
};
