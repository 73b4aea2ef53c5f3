/*
 * Gallery page that asks a question on a sheet and lists the answers beside the button.
 * AnswerButton passes its report function to ask, which builds the sheet around it.
 */
import { CheckItemSheet } from '@/ui/choices/CheckItemSheet';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

function Question() {
  const sheet = useAppSheet();
  const ask = (report: (answer: unknown) => void) =>
    sheet.present(
      StackBottomSheetType.custom,
      <CheckItemSheet
        title="What do you expect?"
        content="The bot is set up for it."
        checkedId="up"
        itemList={[
          { id: 'up', title: 'The price rises', icon: 'trendUp' },
          { id: 'down', title: 'The price falls', icon: 'trendDown' },
        ]}
        onCheck={({ id }) => {
          // Reports the id, such as "down", and then closes. The content doesn't close the sheet
          // through onCheck by itself, so the caller does it here.
          report(id);
          sheet.dismissAll();
        }}
        onClose={sheet.dismissAll}
      />,
      [430],
    );
  // Leaving through onClose reports nothing, so the list of answers stays as it was.
  return <AnswerButton onPress={ask} />;
}

export const entry: GalleryEntry = {
  name: 'CheckItemSheet',
  from: '@/ui/choices/CheckItemSheet',
  use: 'The body of a sheet that asks one question with a few large answers.',
  states: [{ title: 'question', render: Question }],
};
