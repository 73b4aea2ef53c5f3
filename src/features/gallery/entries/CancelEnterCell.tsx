/*
 * Gallery page that shows the pair of closing buttons with the texts they have by themselves and
 * with texts given by the caller.
 */
import { CancelEnterCell } from '@/ui/buttons/CancelEnterCell';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'CancelEnterCell',
  from: '@/ui/buttons/CancelEnterCell',
  use: 'The two buttons that close a sheet with a choice.',
  states: [
    { title: 'default texts', render: () => <CancelEnterCell /> },
    { title: 'own texts', render: () => <CancelEnterCell cancelText="Keep it" enterText="Close the bot" /> },
  ],
};
