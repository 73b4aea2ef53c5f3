/*
 * Shows the heads of sheets by themselves, without a sheet around them.
 */
import { SheetDescText, SheetTitle, SingleSheetHeader } from '@/ui/sheets/SheetTitle';
import type { GalleryEntry } from '../entry';

/**
 * Long enough to reach the limit of lines on a narrow screen, where the cut can be seen.
 */
const desc =
  'A description says in a sentence or two what the sheet is for. What doesn’t fit into its lines is cut off.';

export const entry: GalleryEntry = {
  name: 'SheetTitle',
  from: '@/ui/sheets/SheetTitle',
  use: 'The heads of sheets that screens build themselves: title, description, or a title with a close icon.',
  states: [
    { title: 'SheetTitle', wide: true, render: () => <SheetTitle title="Choose a pair" /> },
    { title: 'SheetDescText', wide: true, render: () => <SheetDescText desc={desc} /> },
    {
      title: 'SingleSheetHeader',
      wide: true,
      // The close icon needs a handler, but there is no sheet to close.
      render: () => <SingleSheetHeader title="Order book" onClose={() => {}} />,
    },
  ],
};
