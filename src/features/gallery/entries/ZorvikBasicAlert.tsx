/*
 * Shows one alert in three uses that share a title and a content. The first two call show and turn
 * its callbacks into words for report; the third subscribes report to a stream, which then decides
 * what is reported.
 */
import { ZorvikBasicAlert, ZorvikBasicAlertShow } from '@/ui/alerts/ZorvikAlert';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

const texts = { title: 'Stop this bot?', content: 'Its open orders are cancelled and its coins stay in your wallet.' };

export const entry: GalleryEntry = {
  name: 'ZorvikBasicAlert',
  from: '@/ui/alerts/ZorvikAlert',
  use: 'Notices and questions by callbacks; ZorvikBasicAlertShow is the same as a stream.',
  states: [
    {
      title: 'one button',
      // The single entry in actions brings both the button's name and its callback.
      render: () => (
        <AnswerButton
          onPress={(report) =>
            ZorvikBasicAlert.show({ ...texts, actions: [{ name: 'Got it', callBack: () => report('read') }] })
          }
        />
      ),
    },
    {
      title: 'question',
      // No button names are passed, so the labels are the alert's own, and 'yes' or 'no' is
      // reported whatever they say.
      render: () => (
        <AnswerButton
          onPress={(report) =>
            ZorvikBasicAlert.show({ ...texts, onConfirm: () => report('yes'), onCancel: () => report('no') })
          }
        />
      ),
    },
    {
      title: 'as a stream',
      render: () => (
        <AnswerButton
          onPress={(report) => ZorvikBasicAlertShow({ ...texts, buttons: ['Keep', 'Stop'] }).subscribe(report)}
        />
      ),
    },
  ],
};
