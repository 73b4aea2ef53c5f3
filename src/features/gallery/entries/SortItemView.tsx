/*
 * Shows a sortable column title that reacts to presses, then one title for each sort state, then
 * one without its indicator. In the first, live holds the sort state and the direction after a
 * press is worked out in the handler here.
 */
import { StyleSheet, View } from 'react-native';
import { SortMethod } from '@/core/market/marketVocabulary';
import { SortItemView } from '@/ui/tickers/SortItemView';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 24 } });
const { unknown, asc, desc } = SortMethod;

/**
 * The first title starts at desc; a press gives asc and the next one desc again. Pressing never
 * leads to unknown.
 */
export const entry: GalleryEntry = {
  name: 'SortItemView',
  from: '@/ui/tickers/SortItemView',
  use: 'The title of a column that a list can be sorted by.',
  states: [
    {
      title: 'turns at a press',
      render: live<SortMethod>(desc, (state, setState) => (
        <SortItemView
          title="Price"
          badge="USD"
          sortKey="price"
          state={state}
          onPress={() => setState(state === asc ? desc : asc)}
        />
      )),
    },
    {
      title: 'not sorted by it, up, down',
      // The sort states serve as React keys too, so their values have to differ. The empty
      // handlers keep each title in the state it shows.
      render: () => (
        <View style={styles.row}>
          {[unknown, asc, desc].map((state) => (
            <SortItemView key={state} title="Change" sortKey="changed" state={state} onPress={() => {}} />
          ))}
        </View>
      ),
    },
    {
      title: 'title only',
      render: () => <SortItemView title="Market cap" badge="USD" extra="/Share" sortKey="cap" showIndicator={false} />,
    },
  ],
};
