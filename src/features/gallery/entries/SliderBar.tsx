/*
 * Shows a segmented bar twice, once plain and once with colours for each segment. live keeps the
 * chosen value, beginning with its first argument, and hands it to the drawing function with a
 * setter. A press goes through onSelected to that setter and comes back as the value prop.
 */
import { SliderBar } from '@/ui/tabs/SliderBar';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * Spread into an item beside its value and text, so the look belongs to that one segment.
 */
const green = { selectedTextStyle: { color: '#FFFFFF' }, selectedStyle: { backgroundColor: '#00875A' } };
const red = { selectedTextStyle: { color: '#FFFFFF' }, selectedStyle: { backgroundColor: '#DC2F3D' } };

export const entry: GalleryEntry = {
  name: 'SliderBar',
  from: '@/ui/tabs/SliderBar',
  use: 'Segments that are known by their value. Each may have a look of its own.',
  states: [
    {
      title: 'normal',
      render: live('auto', (value, set) => (
        <SliderBar
          items={[
            { value: 'auto', text: 'AI strategy' },
            { value: 'manual', text: 'Set myself' },
          ]}
          value={value}
          onSelected={set}
        />
      )),
    },
    {
      title: 'own colours',
      render: live('buy', (value, set) => (
        <SliderBar
          items={[
            { value: 'buy', text: 'Buy', ...green },
            { value: 'sell', text: 'Sell', ...red },
          ]}
          value={value}
          onSelected={set}
        />
      )),
    },
  ],
};
