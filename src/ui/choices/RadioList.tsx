/*
 * Lists the choices of a sheet as rows with a round mark, and reports the key of the pressed row.
 * No selection is kept here, so the mark moves only when the parent passes another defaultKey.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 44, paddingVertical: 6, flexDirection: 'row', alignItems: 'center' },
    name: { flexShrink: 1, marginLeft: 10, fontSize: 15, lineHeight: 20, fontWeight: '700', color: theme.c_292C33_1 },
    chosen: { color: theme.c_FF7028_1 },
  });

interface Props<K extends string | number> {
  items: readonly { key: K; name: string }[];
  /**
   * Despite its name, this is read on every render and not just the first. Without it no row is
   * marked.
   */
  defaultKey?: K;
  onChange: (key: K) => void;
}

/** The choices of a sheet, one below the other. */
export function RadioList<K extends string | number>({ items, defaultKey, onChange }: Props<K>) {
  const styles = useStyle(createStyles);
  return (
    <View role="radiogroup">
      {items.map(({ key, name }) => {
        // Strict, so the key 2 doesn't match '2'. Pressing the marked row reports its key again,
        // unlike RadioGroup, which then reports no value.
        const checked = key === defaultKey;
        return (
          <TouchableOpacity
            key={key}
            accessibilityRole="radio"
            aria-checked={checked}
            style={styles.row}
            onPress={() => onChange(key)}
          >
            <Icon name={checked ? 'ic_check_circle2' : 'ic_uncheck'} size={20} />
            <Text style={[styles.name, checked && styles.chosen]}>{name}</Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
