/*
 * Opens a sheet from a button and sends what the user does in it back to the gallery. AnswerButton
 * gets open, which takes a report function, and the sheet's callbacks use that for the tick and
 * for the confirm button; cancelling closes the sheet without a report.
 */
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'GeneralSheetView',
  from: '@/ui/sheets/GeneralSheetView',
  use: 'The body of a sheet that explains something and asks for a decision, with a tick where one is needed.',
  states: [
    {
      title: 'tick and two buttons',
      render: () => {
        // Taken while rendering, as a hook must be; open uses it later, when the sheet is asked
        // for.
        const sheet = useAppSheet();
        const open = (report: (answer: unknown) => void) =>
          sheet.present(
            StackBottomSheetType.custom,
            <GeneralSheetView
              title="Copy this bot"
              desc="It starts with the same settings and your own money. Its past profit says nothing about the future."
              checkText="Don’t show this again"
              onCheckChange={(ticked) => report(`ticked ${ticked}`)}
              cancelText="Cancel"
              confirmText="Copy"
              onCancel={sheet.dismissAll}
              onConfirm={() => {
                report('copy');
                sheet.dismissAll();
              }}
            />,
            [360],
          );
        return <AnswerButton onPress={open} />;
      },
    },
  ],
};
