/*
 * Opens a choice sheet through the app's sheet handle and reports the type of the option that was
 * pressed. Choosing and closing travel by separate callbacks: onChanged carries the answer,
 * onClose gets dismissAll.
 */
import { SingleChooseSheet } from '@/ui/sheets/SingleChooseSheet';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'SingleChooseSheet',
  from: '@/ui/sheets/SingleChooseSheet',
  use: 'The body of a sheet in which one press chooses and closes.',
  states: [
    {
      title: 'options',
      render: () => {
        const sheet = useAppSheet();
        // AnswerButton supplies report at the press, so the sheet's body is built only then.
        // Pressing 'BTC/USDT' reports its type 'current', not its title.
        const open = (report: (answer: unknown) => void) =>
          sheet.present(
            StackBottomSheetType.custom,
            <SingleChooseSheet
              title="History"
              desc="Which orders the list shows."
              data={[
                { title: 'All pairs', type: 'all' },
                { title: 'BTC/USDT', type: 'current' },
                { title: 'Another pair', type: 'other' },
              ]}
              defaultType="all"
              onChanged={({ type }) => report(type)}
              onClose={sheet.dismissAll}
            />,
            [420],
          );
        return <AnswerButton onPress={open} />;
      },
    },
  ],
};
