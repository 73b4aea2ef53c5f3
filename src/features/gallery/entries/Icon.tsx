/*
 * Draws a sheet of the app's icons, one icon in several sizes, and the separate IconCircle and
 * ShareIcon. The sheet is made from the keys of drawings, so a new drawing appears here without a
 * change.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { drawings } from '@/ui/icons/drawings';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { IconCircle } from '@/ui/icons/IconCircle';
import { ShareIcon } from '@/ui/icons/ShareIcon';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

/**
 * Five cells of 20% fill a row exactly, so the sheet sets rowGap alone: a gap between columns
 * would push the fifth cell onto the next line.
 */
const styles = StyleSheet.create({
  sheet: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  cell: { width: '20%', alignItems: 'center', gap: 6 },
  name: { fontSize: 9 },
});

/**
 * Object.keys is typed as string[], so the cast is what lets a key serve as the name of an Icon.
 */
const names = Object.keys(drawings) as IconName[];

function Sheet() {
  const theme = useTheme();
  return (
    <View style={styles.sheet}>
      {names.map((name) => (
        <View key={name} style={styles.cell}>
          <Icon name={name} />
          <Text style={[styles.name, { color: theme.accentSub }]} numberOfLines={1}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  );
}

function Sizes() {
  const theme = useTheme();
  return (
    <View style={styles.row}>
      {[12, 16, 20, 24, 32, 40].map((size) => (
        <Icon key={size} name="shieldCheck" size={size} color={theme.primary} />
      ))}
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'Icon',
  from: '@/ui/icons/Icon',
  use: 'The icons of the app: one grid, one line. A new one is a line in drawings.ts.',
  states: [
    { title: 'sizes and colour', render: Sizes },
    { title: 'IconCircle', render: () => <IconCircle name="scan" /> },
    { title: 'ShareIcon', render: () => <ShareIcon /> },
    { title: 'all icons', render: Sheet },
  ],
};
