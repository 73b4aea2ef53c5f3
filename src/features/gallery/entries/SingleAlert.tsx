/*
 * Opens an alert with a title, an explanation and one button from a gallery state. A press on
 * AnswerButton calls SingleAlert, which gives back a stream, and subscribing report to it passes
 * on what the alert emits.
 */
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'SingleAlert',
  from: '@/ui/alerts/SingleAlert',
  use: 'An explanation with one button. Emits true however it is closed.',
  states: [
    {
      title: 'explanation',
      render: () => (
        <AnswerButton
          onPress={(report) =>
            SingleAlert({
              title: 'Trigger price',
              content: 'The bot starts once the market reaches this price.',
              enterText: 'Got it',
            }).subscribe(report)
          }
        />
      ),
    },
  ],
};
