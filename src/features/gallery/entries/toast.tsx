/*
 * Calls each kind of toast from a button of its own. Nothing is reported back, since a toast gives
 * no answer to wait for.
 */
import { AppConstants } from '@/core/constants/AppConstants';
import { toast, toastBottom, toastError, toastPosition } from '@/ui/overlays/toast';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

const long =
  'Your order was not placed: the price moved by more than 2 % while you were confirming. Please check it again.';

export const entry: GalleryEntry = {
  name: 'toast',
  from: '@/ui/overlays/toast',
  use: 'A short notice that goes by itself. toastError says what went wrong, toastBottom stays clear of the middle.',
  states: [
    { title: 'toast', render: () => <AnswerButton onPress={() => toast('Copied')} /> },
    { title: 'long text', render: () => <AnswerButton onPress={() => toast(long)} /> },
    { title: 'toastBottom', render: () => <AnswerButton onPress={() => toastBottom('Saved')} /> },
    {
      title: 'toastPosition',
      // The position is worked out at the press, from the screen's height: 800 points give 800 / 2
      // - 100 = 300.
      render: () => (
        <AnswerButton onPress={() => toastPosition('Title is missing', AppConstants.screenHeight / 2 - 100)} />
      ),
    },
    {
      title: 'toastError',
      // Takes an object with a code and a message, in the shape of a failed request, where the
      // other toasts take plain text.
      render: () => <AnswerButton onPress={() => toastError({ code: -4, message: 'Try again in a minute.' })} />,
    },
  ],
};
