/*
 * Gallery page that shows the amount field filled and empty, the empty one with a minus prefix.
 * The value is kept as text, so an emptied field is '' and not 0.
 */
import { ClearInput } from '@/ui/inputs/ClearInput';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

export const entry: GalleryEntry = {
  name: 'ClearInput',
  from: '@/ui/inputs/ClearInput',
  use: 'An amount field that can be emptied with one press.',
  states: [
    {
      title: 'filled',
      render: live('3', (value, set) => (
        <ClearInput label="Take profit" value={value} appendSuffixText="%" onTextChanged={set} />
      )),
    },
    {
      title: 'with a minus before the number',
      render: live('', (value, set) => (
        <ClearInput label="Stop loss" value={value} supportMinusPrefix appendSuffixText="%" onTextChanged={set} />
      )),
    },
  ],
};
