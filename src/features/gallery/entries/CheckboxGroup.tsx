/*
 * Gallery page that shows a box alone, disabled, with its icon at the right, and two boxes in a
 * group.
 */
import { useState } from 'react';
import { Checkbox, CheckboxGroup } from '@/ui/sheets/Checkbox';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'CheckboxGroup',
  from: '@/ui/sheets/Checkbox',
  use: 'Boxes of which any number can be ticked. A Checkbox also stands alone, with a text or a view beside it.',
  states: [
    {
      title: 'normal',
      // A box alone has its own boolean, which onChange replaces.
      render: () => {
        const [checked, setChecked] = useState(false);
        return <Checkbox checked={checked} text="Reinvest the profit" onChange={setChecked} />;
      },
    },
    { title: 'disabled', render: () => <Checkbox checked disabled text="Reinvest the profit" /> },
    {
      title: 'at the right',
      render: () => <Checkbox checked iconAlign="right" text="Reinvest the profit" />,
    },
    {
      title: 'group',
      // In a group the boxes carry a value instead, and the group holds the list of ticked values.
      // It starts as ['spot'], so Spot is ticked and Futures isn't.
      render: () => {
        const [value, setValue] = useState<(string | number)[]>(['spot']);
        return (
          <CheckboxGroup value={value} onChange={setValue}>
            <Checkbox value="spot" text="Spot" />
            <Checkbox value="futures" text="Futures" />
          </CheckboxGroup>
        );
      },
    },
  ],
};
