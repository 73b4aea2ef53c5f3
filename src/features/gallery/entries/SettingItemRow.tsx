/*
 * Shows the lines of a settings page: leading on, with a tag and a description, with a switch, and
 * disabled, followed by a plain menu line.
 */
import { useState } from 'react';
import { MenuIconText } from '@/ui/rows/MenuIconText';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { TagView } from '@/ui/text/TagView';
import type { GalleryEntry } from '../entry';

const nothing = () => {};

/**
 * The row doesn't keep the switch position itself; it draws switchValue. The setter is passed as
 * onPress directly, so the row has to call it with the new position and not with a press event.
 */
function Switching() {
  const [isOn, setOn] = useState(true);
  return <SettingItemRow useSwitch icon="moon" text="Follow the system" switchValue={isOn} onPress={setOn} />;
}

export const entry: GalleryEntry = {
  name: 'SettingItemRow',
  from: '@/ui/rows/SettingItemRow',
  use: 'A line of a settings page that leads on or holds a switch. MenuIconText is a plain line of a menu.',
  states: [
    {
      title: 'leads on',
      wide: true,
      render: () => <SettingItemRow icon="bell" text="Notifications" onPress={nothing} />,
    },
    {
      title: 'tag and description',
      wide: true,
      // The description is long on purpose, to show how text, tag and icon share the width.
      render: () => (
        <SettingItemRow
          icon="shieldCheck"
          text="Security"
          tag={<TagView tag={{ title: 'New' }} />}
          desc="Authenticator, phone and e-mail that guard your account and every withdrawal you make from it"
          onPress={nothing}
        />
      ),
    },
    { title: 'switch', wide: true, render: Switching },
    { title: 'disabled', wide: true, render: () => <SettingItemRow disable icon="globe" text="Language" /> },
    { title: 'MenuIconText', wide: true, height: 52, render: () => <MenuIconText source="share" title="Share" /> },
  ],
};
