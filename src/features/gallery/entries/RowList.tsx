/*
 * Shows a list of ten thousand rows of equal height.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { RowList } from '@/ui/lists/RowList';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

/**
 * Used for the row's style and for rowHeight. The two must agree, or rows would no longer stand
 * where the list expects them.
 */
const HEIGHT = 44;
const rows = Array.from({ length: 10_000 }, (_, n) => n + 1);

const styles = StyleSheet.create({ row: { height: HEIGHT, paddingHorizontal: 16, justifyContent: 'center' } });

/**
 * The only prop is a number, so memo can skip rows whose number is unchanged although renderRow
 * makes a new element each time.
 */
const Row = memo(function Row({ row }: { row: number }) {
  const theme = useTheme();
  return (
    <View style={styles.row}>
      <Text style={{ color: theme.accent }}>{`Row ${row}`}</Text>
    </View>
  );
});

export const entry: GalleryEntry = {
  name: 'RowList',
  from: '@/ui/lists/RowList',
  use: 'A list of any length whose rows are all equally high, such as markets. It draws what is on the screen; for lists that load page after page there is CommonRefreshList.',
  states: [
    {
      title: 'ten thousand rows',
      height: 320,
      wide: true,
      render: () => <RowList rows={rows} rowHeight={HEIGHT} renderRow={(row) => <Row row={row} />} />,
    },
  ],
};
