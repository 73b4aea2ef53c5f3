/*
 * Shows the notice for a change whose result is not known, once with a button that leads to the
 * place to look and once with text alone. In the first state the button reports "open" instead of
 * going anywhere.
 */
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

const text = 'We got no answer. If your order was placed, it is in the history. Look there before you order again.';

export const entry: GalleryEntry = {
  name: 'tellOutcomeUnknown',
  from: '@/ui/alerts/tellOutcomeUnknown',
  use: 'After a lost answer to a change (`isOutcomeUnknown`): where people see what is true, and the way there.',
  states: [
    {
      title: 'with the way there',
      render: () => (
        <AnswerButton
          onPress={(report) =>
            tellOutcomeUnknown({ text, check: { text: 'Open the history', open: () => report('open') } })
          }
        />
      ),
    },
    {
      title: 'where it is on the screen',
      // Without check there is no way to offer, so the text itself has to say where to look.
      render: () => (
        <AnswerButton onPress={() => tellOutcomeUnknown({ text: 'Look at your bot before you try again.' })} />
      ),
    },
  ],
};
