/*
 * Gallery page that shows the footer of a sheet's form when it can be committed, when it can't,
 * with long labels and while it submits.
 */
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import type { GalleryEntry } from '../entry';

/**
 * Props that the states share; the buttons do nothing here.
 */
const texts = { cancelText: 'Cancel', commitText: 'Save', onCancel: () => {}, onCommit: () => {} };

export const entry: GalleryEntry = {
  name: 'ActionSheetFooter',
  from: '@/ui/sheets/ActionSheetFooter',
  use: 'The two buttons under a sheet’s form.',
  states: [
    { title: 'ready', render: () => <ActionSheetFooter {...texts} enableCommit /> },
    { title: 'something is missing', render: () => <ActionSheetFooter {...texts} enableCommit={false} /> },
    {
      title: 'long labels',
      // The spread comes first, so the two long labels replace "Cancel" and "Save".
      render: () => (
        <ActionSheetFooter
          {...texts}
          cancelText="Keep the bot"
          commitText="Close the bot and sell all of its coins"
          enableCommit
        />
      ),
    },
    { title: 'submitting', render: () => <ActionSheetFooter {...texts} enableCommit submitting /> },
  ],
};
