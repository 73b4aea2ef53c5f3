/*
 * Shows a filter bar and, under it, the keys it last reported. Filters holds both the items and
 * the chosen keys: the first key returns to the bar as currentKey, and the whole list is joined
 * into the text that carries the test id for answers.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { type SelectorItem, TopSelectorBar } from '@/ui/selectors/TopSelectorBar';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';
import { galleryIds } from '../testIds';

const makeItems = (): SelectorItem[] => [
  { key: 'all', name: 'All' },
  {
    key: 'grid',
    name: 'Grid',
    innerItem: [
      { key: 'spot', name: 'Spot grid', menuItemName: 'Spot grid bots' },
      { key: 'futures', name: 'Futures grid', menuItemName: 'Futures grid bots' },
    ],
  },
  { key: 'dca', name: 'Recurring buy' },
  { key: 'rebalance', name: 'Rebalance' },
  { key: 'arbitrage', name: 'Arbitrage' },
];

function Filters() {
  // makeItems runs at the first render only, so the bar gets the same array at each redraw.
  const [items] = useState(makeItems);
  // Undefined keys are dropped on arrival: 'grid' and 'spot' show as 'grid, spot', while 'all' and
  // undefined show as 'all'.
  const [chosen, setChosen] = useState<(string | number)[]>(['all']);
  return (
    <View style={{ gap: 12 }}>
      <TopSelectorBar
        items={items}
        currentKey={chosen[0] ?? ''}
        onItemChanged={(...keys) => setChosen(keys.filter((key) => key !== undefined))}
      />
      <Text testID={galleryIds.answers} style={{ color: '#858CA3' }}>
        {chosen.join(', ')}
      </Text>
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'TopSelectorBar',
  from: '@/ui/selectors/TopSelectorBar',
  use: 'Filters above a list. The current chip opens a menu when it has finer choices.',
  states: [{ title: 'normal', render: Filters }],
};
