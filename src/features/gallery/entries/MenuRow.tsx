/*
 * Shows three rows that differ by their props: one with an icon, one with a text at the right and
 * one with an icon at the right. The version row has no onPress, as it just tells a fact.
 */
import { MenuRow } from '@/ui/rows/MenuRow';
import type { GalleryEntry } from '../entry';

const nothing = () => {};

export const entry: GalleryEntry = {
  name: 'MenuRow',
  from: '@/ui/rows/MenuRow',
  use: 'A line of a menu or of a page of facts. For settings with a switch or a description see SettingItemRow.',
  states: [
    {
      title: 'leads on',
      wide: true,
      render: () => <MenuRow icon="shield" title="Security" onPress={nothing} />,
    },
    { title: 'tells something', wide: true, render: () => <MenuRow title="Version" rightText="1.0.0" /> },
    {
      title: 'another icon',
      wide: true,
      render: () => <MenuRow title="User ID" rightIcon="copy" onPress={nothing} />,
    },
  ],
};
