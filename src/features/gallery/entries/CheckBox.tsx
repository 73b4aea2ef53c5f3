/*
 * Gallery page that shows the check box with a short label, with no label and with a long one. The
 * states hand the current value to the box and their setter to its press, so the boxes can be
 * tried out.
 */
import { CheckBox } from '@/ui/choices/CheckBox';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * Long on purpose, to show how the label behaves beside the box.
 */
const long = 'I have read how futures can lose more than I put in, and I know that the bot goes on while I am away.';

export const entry: GalleryEntry = {
  name: 'CheckBox',
  from: '@/ui/choices/CheckBox',
  use: 'A square to tick, with its sentence or beside one.',
  states: [
    {
      title: 'with a sentence',
      render: live(false, (checked, set) => <CheckBox label="Don’t ask again" checked={checked} onPress={set} />),
    },
    {
      title: 'alone',
      render: live(true, (checked, set) => (
        <CheckBox
          accessibilityLabel="Agree"
          style={{ alignSelf: 'flex-start', marginLeft: 15 }}
          checked={checked}
          onPress={set}
        />
      )),
    },
    {
      title: 'long text',
      render: live(true, (checked, set) => <CheckBox label={long} checked={checked} onPress={set} />),
    },
  ],
};
