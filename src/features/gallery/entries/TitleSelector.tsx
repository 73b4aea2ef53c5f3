/*
 * Shows a row of periods, of which live holds the chosen key.
 */
import { TitleSelector } from '@/ui/selectors/TitleSelector';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * Key and name are the same string, so renaming '30 days' here means changing the start value
 * below too.
 */
const items = ['7 days', '30 days', '90 days', '180 days'].map((name) => ({ key: name, name }));

export const entry: GalleryEntry = {
  name: 'TitleSelector',
  from: '@/ui/selectors/TitleSelector',
  use: 'A row of equally wide choices, such as periods.',
  states: [
    {
      title: 'normal',
      render: live('30 days', (key, set) => <TitleSelector items={items} currentKey={key} onCurrentKeyChanged={set} />),
    },
  ],
};
