/*
 * Shows the divider once, with a vertical margin of 8 to set it off from its surroundings.
 */
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'HairLineDivider',
  from: '@/ui/layout/HairLineDivider',
  use: 'The thin line between rows.',
  states: [{ title: 'normal', render: () => <HairLineDivider style={{ marginVertical: 8 }} /> }],
};
