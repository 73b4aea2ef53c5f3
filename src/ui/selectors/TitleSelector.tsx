import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: 35, width: '100%', flexDirection: 'row', justifyContent: 'space-between' },
    chip: {
      height: '100%',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 2,
      borderRadius: 5,
      backgroundColor: theme.colorBorder5,
    },
    current: { backgroundColor: `${theme.colorAccent2}33` },
    name: { fontSize: 12, color: theme.colorTextAccent },
    currentName: { color: theme.colorAccent2 },
  });

interface Props<K extends string | number> {
  items: readonly { key: K; name: string }[];
  currentKey: K;
  onCurrentKeyChanged: (key: K) => void;
}

/** A row of equally wide choices, such as periods. */
export function TitleSelector<K extends string | number>({ items, currentKey, onCurrentKeyChanged }: Props<K>) {
  const styles = useStyle(createStyles);
  const width = `${Math.round(100 / items.length - 1)}%` as const;
  return (
    <View role="tablist" style={styles.row}>
      {items.map(({ key, name }) => {
        const selected = key === currentKey;
        return (
          <TouchableOpacity
            key={key}
            accessibilityRole="tab"
            aria-selected={selected}
            hitSlop={{ top: 3, bottom: 3 }}
            style={[styles.chip, { width }, selected && styles.current]}
            onPress={() => onCurrentKeyChanged(key)}
          >
            <Text numberOfLines={1} style={[styles.name, selected && styles.currentName]}>
              {name}
            </Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
