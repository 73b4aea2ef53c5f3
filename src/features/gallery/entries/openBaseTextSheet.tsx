/*
 * Opens a text sheet with two buttons from a press on the AnswerButton. Both buttons close the
 * sheet through the same appSheet that was passed in to open it, and the primary one reports its
 * choice first.
 */
import { openBaseTextSheet } from '@/ui/sheets/openBaseTextSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'openBaseTextSheet',
  from: '@/ui/sheets/openBaseTextSheet',
  use: 'A text with a row of buttons in the app sheet. The buttons’ actions close it.',
  states: [
    {
      title: 'two buttons',
      // The gallery draws render as a component, which is why the hook may be called here.
      render: () => {
        const appSheet = useAppSheet();
        return (
          <AnswerButton
            onPress={(report) =>
              openBaseTextSheet(appSheet, {
                title: 'What is a grid bot?',
                desc: 'It buys a little each time the price falls and sells it when the price rises again.',
                actions: [
                  { text: 'Later', action: appSheet.dismissAll },
                  {
                    text: 'Try it',
                    primary: true,
                    // Reports by itself, since closing tells the AnswerButton nothing. "Later"
                    // leaves no report for that reason.
                    action: () => {
                      report('try');
                      appSheet.dismissAll();
                    },
                  },
                ],
              })
            }
          />
        );
      },
    },
  ],
};
