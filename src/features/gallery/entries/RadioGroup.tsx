/*
 * Shows radios in a group and one alone, with live holding the choice.
 */
import { Radio, RadioGroup } from '@/ui/choices/Radio';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * The group's value may be undefined because pressing the chosen radio takes the choice back. The
 * single radio has no group to hold its state, so it works with a boolean through checked and
 * onChange.
 */
export const entry: GalleryEntry = {
  name: 'RadioGroup',
  from: '@/ui/choices/Radio',
  use: 'One of several choices. Pressing the chosen one again takes the choice back.',
  states: [
    {
      title: 'group',
      render: live<string | undefined>('day', (value, set) => (
        <RadioGroup value={value} onChange={set}>
          <Radio value="day" text="Every day" />
          <Radio value="week" text="Every week" />
          <Radio value="month" text="Every month" disabled />
        </RadioGroup>
      )),
    },
    {
      title: 'icon at the end',
      render: live(true, (checked, set) => (
        <Radio text="Price alerts" iconAlign="right" iconType="circle" checked={checked} onChange={set} />
      )),
    },
  ],
};
