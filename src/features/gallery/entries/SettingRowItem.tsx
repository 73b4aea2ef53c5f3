/*
 * Shows lines of a menu or a page of facts, with and without a press.
 */
import { SettingRowItem } from '@/ui/rows/SettingRowItem';
import type { GalleryEntry } from '../entry';

/**
 * Stands in for navigation: the lines that can be pressed need a handler, while the version line
 * has none.
 */
const nothing = () => {};

export const entry: GalleryEntry = {
  name: 'SettingRowItem',
  from: '@/ui/rows/SettingRowItem',
  use: 'A line of a menu or of a page of facts. For settings with a switch or a description see SettingItemRow.',
  states: [
    {
      title: 'leads on',
      wide: true,
      render: () => <SettingRowItem icon="shield" title="Security" onPress={nothing} />,
    },
    { title: 'tells something', wide: true, render: () => <SettingRowItem title="Version" rightText="1.0.0" /> },
    {
      title: 'another icon',
      wide: true,
      // Replaces the icon at the end, since this line copies instead of leading on.
      render: () => <SettingRowItem title="User ID" rightIcon="copy" onPress={nothing} />,
    },
  ],
};
