/*
 * Shows notices that open in a sheet above everything, each from its own button. They share the
 * same title and content; the answer comes from callbacks in the actions, not from a stream as
 * with the alerts.
 */
import { Illustration } from '@/ui/icons/Illustration';
import { ShowRootBannerAlert, ShowRootSheetCheckAlert, ShowRootSheetSingleAlert } from '@/ui/sheets/SingleAlertView';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

const notice = {
  title: 'Verify your identity',
  content: 'Deposits and withdrawals open once your identity is confirmed.',
};

/**
 * Builds the two actions for one press, tied to that button's report, so answers from different
 * states can't mix.
 */
const choice = (report: (answer: unknown) => void) => [
  { text: 'Cancel', onPress: () => report('cancel') },
  { text: 'Verify', onPress: () => report('verify') },
];

export const entry: GalleryEntry = {
  name: 'ShowRootSheetSingleAlert',
  from: '@/ui/sheets/SingleAlertView',
  use: 'Notices in a sheet above everything, from anywhere: plain, under a picture (ShowRootBannerAlert), with a tick (ShowRootSheetCheckAlert).',
  states: [
    {
      title: 'one button',
      // This action has no onPress, so nothing is reported. The snap point is a share of the
      // height, where the other states give numbers.
      render: () => (
        <AnswerButton
          onPress={() => ShowRootSheetSingleAlert({ ...notice, actions: [{ text: 'Confirm' }], snapPoints: ['50%'] })}
        />
      ),
    },
    {
      title: 'two buttons',
      render: () => (
        <AnswerButton
          onPress={(report) => ShowRootSheetSingleAlert({ ...notice, actions: choice(report), snapPoints: [320] })}
        />
      ),
    },
    {
      title: 'picture',
      // The sheet is higher here, 440 instead of 320, to make room for the picture of 160.
      render: () => (
        <AnswerButton
          onPress={(report) =>
            ShowRootBannerAlert({
              ...notice,
              img: <Illustration name="listEmpty" size={160} />,
              actions: choice(report),
              snapPoints: [440],
            })
          }
        />
      ),
    },
    {
      title: 'tick',
      // The buttons report 'cancel' or 'verify' only; the state of the tick isn't passed on.
      render: () => (
        <AnswerButton
          onPress={(report) =>
            ShowRootSheetCheckAlert({
              ...notice,
              checkTitle: 'I live in the United States',
              actions: choice(report),
              snapPoints: [340],
            })
          }
        />
      ),
    },
  ],
};
