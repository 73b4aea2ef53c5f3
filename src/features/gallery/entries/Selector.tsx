/*
 * Shows a form field that is filled from a list of options.
 */
import { Selector } from '@/ui/selectors/Selector';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * The value is the label in lower case, so 'Texas' is stored as 'texas'.
 */
const options = ['Alabama', 'Alaska', 'Arizona', 'Arkansas', 'California', 'Colorado', 'Connecticut', 'Texas'].map(
  (label) => ({ value: label.toLowerCase(), label }),
);

export const entry: GalleryEntry = {
  name: 'Selector',
  from: '@/ui/selectors/Selector',
  use: 'A form field whose value is chosen from a long list on a page of its own, with a search.',
  states: [
    {
      title: 'nothing chosen yet',
      render: live('', (value, set) => (
        <Selector testID="selector" placeholder="State" options={options} value={value} onChange={set} />
      )),
    },
    {
      title: 'error',
      // The value has to be the lower-case form to match an option. Without onChange the field
      // stays as it is.
      render: () => <Selector options={options} value="texas" errorText="Not served yet" />,
    },
  ],
};
