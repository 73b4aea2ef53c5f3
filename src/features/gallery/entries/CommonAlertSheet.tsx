/*
 * Gallery page that opens the confirmation and lists its answers beside the button.
 */
import { CommonAlertSheet } from '@/ui/sheets/CommonAlertSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'CommonAlertSheet',
  from: '@/ui/sheets/CommonAlertSheet',
  use: 'A confirmation in the app sheet. Emits "1" for confirm and "0" for every other way out.',
  states: [
    {
      title: 'question',
      render: () => {
        // The hook must run during render, while CommonAlertSheet is called later, on the press,
        // as a plain function. That's why the sheet is passed to it as an argument.
        const appSheet = useAppSheet();
        return (
          <AnswerButton
            onPress={(report) =>
              CommonAlertSheet({
                appSheet,
                title: 'Close the position?',
                content: 'It is sold at the market price.',
                snapPoints: [300],
              }).subscribe(report)
            }
          />
        );
      },
    },
  ],
};
