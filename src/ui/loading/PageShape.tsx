import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';

const createStyles = (theme: Theme) => {
  const block = { borderRadius: 14, backgroundColor: theme.c_F2F4F7_26282C };
  return StyleSheet.create({
    page: { flex: 1, paddingHorizontal: 16, backgroundColor: theme.bg },
    line: { ...block, height: 36, marginVertical: 12 },
    row: { marginTop: 28, flexDirection: 'row', justifyContent: 'space-around' },
    square: { ...block, width: 44, height: 44 },
    card: { ...block, height: 132, marginTop: 44 },
  });
};

/**
 * Grey shapes where the parts of a page will be, while its code loads. The first page uses them, so that the app opens
 * with a page at once.
 */
export function PageShape() {
  const styles = useStyle(createStyles);
  const { top } = useSafeAreaInsets();
  return (
    <View aria-busy style={[styles.page, { paddingTop: top }]}>
      <View style={styles.line} />
      <View style={styles.row}>
        {[0, 1, 2, 3].map((place) => (
          <View key={place} style={styles.square} />
        ))}
      </View>
      <View style={styles.card} />
    </View>
  );
}
