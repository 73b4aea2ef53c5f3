/*
 * Opens a confirmation whose work is played by a timer. The report comes at once, the closing
 * later.
 */
import { showConfirm } from '@/ui/alerts/NormalAlert';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'showConfirm',
  from: '@/ui/alerts/NormalAlert',
  use: 'A confirmation that stays open while its work is done, until a callback closes it.',
  states: [
    {
      title: 'closes after its work',
      render: () => (
        <AnswerButton
          onPress={(report) =>
            showConfirm({
              title: 'Delete this bank account?',
              content: 'You can add it again at any time.',
              // The alert hands over close and leaves the moment to this callback. Here it stays
              // open for 600 ms more; without the call to close, nothing here would end it.
              onOk: (close) => {
                report('deleted');
                setTimeout(close, 600);
              },
            })
          }
        />
      ),
    },
  ],
};
