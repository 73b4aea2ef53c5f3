import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: 44, flexDirection: 'row', alignItems: 'center' },
    ring: { width: 20, height: 20, borderRadius: 10, borderWidth: 2, borderColor: theme.c_DBDEE6_1 },
    name: { flexShrink: 1, marginLeft: 10, fontSize: 15, fontWeight: '700', color: theme.c_292C33_1 },
    chosen: { color: theme.c_FF7028_1 },
  });

interface Props<K extends string | number> {
  items: readonly { key: K; name: string }[];
  defaultKey?: K;
  onChange: (key: K) => void;
}

/** The choices of a sheet, one below the other. */
export function RadioList<K extends string | number>({ items, defaultKey, onChange }: Props<K>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View role="radiogroup">
      {items.map(({ key, name }) => {
        const checked = key === defaultKey;
        return (
          <TouchableOpacity
            key={key}
            accessibilityRole="radio"
            aria-checked={checked}
            style={styles.row}
            onPress={() => onChange(key)}
          >
            {checked ? (
              <Icon name="ic_check_circle2" size={20} color={theme.c_FF7028_2} />
            ) : (
              <View style={styles.ring} />
            )}
            <Text numberOfLines={1} style={[styles.name, checked && styles.chosen]}>
              {name}
            </Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
