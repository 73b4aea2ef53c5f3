/*
 * Shows a top bar whose state is a position in items. It starts at 0, 'Running', and choosing
 * 'Paused' makes the index 2.
 */
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

export const entry: GalleryEntry = {
  name: 'SliderTopBar',
  from: '@/ui/tabs/SliderBar',
  use: 'Segments at the top of a page, known by their position.',
  states: [
    {
      title: 'normal',
      render: live(0, (index, set) => (
        <SliderTopBar
          items={[{ text: 'Running' }, { text: 'History' }, { text: 'Paused' }]}
          index={index}
          onSelected={set}
        />
      )),
    },
  ],
};
