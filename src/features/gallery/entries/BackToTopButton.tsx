/*
 * Gallery page with a list of sixty rows, over which the button appears after some scrolling. The
 * scroll position decides whether the button is mounted, and the button gets the list itself to
 * act on.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { BackToTopButton } from '@/ui/buttons/BackToTopButton';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ fill: { flex: 1 }, row: { padding: 12 } });

const rows = Array.from({ length: 60 }, (_, index) => `Row ${index + 1}`);

function LongList() {
  const { accent } = useTheme();
  // The list is kept in state and not in a ref object, so that its arrival renders again and the
  // button gets the mounted list instead of null.
  const [list, setList] = useState<FlatList<string> | null>(null);
  // True above 100 points: at exactly 100 the button is still absent, and scrolling back removes
  // it.
  const [isFar, setFar] = useState(false);
  return (
    <View style={styles.fill}>
      <FlatList
        ref={setList}
        data={rows}
        keyExtractor={(row) => row}
        renderItem={({ item }) => <Text style={[styles.row, { color: accent }]}>{item}</Text>}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => setFar(nativeEvent.contentOffset.y > 100)}
      />
      {isFar && <BackToTopButton listRef={list} />}
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'BackToTopButton',
  from: '@/ui/buttons/BackToTopButton',
  use: 'Stands below a long list once it is scrolled further than showTopViewHeight. Here after 100 points.',
  states: [{ title: 'scroll the list', height: 320, wide: true, render: LongList }],
};
