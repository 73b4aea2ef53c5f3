/*
 * Gallery page that shows two forms of a large choice with the same two items. The state holds the
 * id of the chosen item, and a row is checked when its id equals it, so at most one can be.
 */
import { View } from 'react-native';
import { CheckItemView, CheckItemView2 } from '@/ui/choices/CheckItemView';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * The const assertion keeps the icon names as literals; as plain strings they wouldn't fit a prop
 * that takes certain names. The states widen the id to string, so that either item can be set.
 */
const items = [
  { id: 'spot', title: 'Spot grid bot', icon: 'grid' },
  { id: 'dca', title: 'Recurring buy', icon: 'recurring' },
] as const;

export const entry: GalleryEntry = {
  name: 'CheckItemView',
  from: '@/ui/choices/CheckItemView',
  use: 'Large choices for a page or sheet that asks one question. CheckItemView2 is the quieter form.',
  states: [
    {
      title: 'CheckItemView',
      render: live<string>('spot', (id, set) => (
        <View style={{ gap: 18 }}>
          {items.map((item) => (
            <CheckItemView key={item.id} data={item} checked={item.id === id} onPress={() => set(item.id)} />
          ))}
        </View>
      )),
    },
    {
      title: 'CheckItemView2',
      wide: true,
      render: live<string>('dca', (id, set) => (
        <View style={{ gap: 12 }}>
          {items.map((item) => (
            <CheckItemView2 key={item.id} data={item} checked={item.id === id} onPress={() => set(item.id)} />
          ))}
        </View>
      )),
    },
  ],
};
