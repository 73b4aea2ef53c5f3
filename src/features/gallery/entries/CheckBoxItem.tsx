/*
 * Gallery page with one small tick and its sentence, which starts unticked and gets its value and
 * its setter from live.
 */
import { CheckBoxItem } from '@/ui/choices/CheckBoxItem';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

export const entry: GalleryEntry = {
  name: 'CheckBoxItem',
  from: '@/ui/choices/CheckBoxItem',
  use: 'A small tick with its sentence, as under hints.',
  states: [
    {
      title: 'normal',
      render: live(false, (checked, set) => (
        <CheckBoxItem title="Don’t show this again" checkState={checked} onCheck={set} />
      )),
    },
  ],
};
