/*
 * Draws a row of tabs and reports the key of the one that is pressed. The current tab follows from
 * `currentKey` alone, so the caller has to store the reported key for the row to change. `isPills`
 * switches both the look and the way the width is shared out: chips get a percentage, and pills
 * grow equally.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';

/**
 * The `33` after the colour of `current` is a hex alpha of 51 out of 255, which makes it one fifth
 * opaque. This needs `colorAccent2` to be a hex colour with six digits. The pill styles are laid
 * over `row`, `chip` and `name` and so hold only what differs.
 */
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
    pills: { height: 32, gap: 8 },
    pill: {
      flex: 1,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: theme.secondarySub,
      backgroundColor: 'transparent',
    },
    currentPill: { borderColor: theme.accent, backgroundColor: theme.accent },
    pillName: { color: theme.accentSub },
    currentPillName: { fontWeight: '600', color: theme.c_FFFFFF_26282C },
    name: { fontSize: 12, color: theme.colorTextAccent },
    currentName: { color: theme.colorAccent2 },
  });

interface Props<K extends string | number> {
  /**
   * Keys have to be unique, as they are also the React keys.
   */
  items: readonly { key: K; name: string }[];
  /**
   * If no item has this key, no tab is marked.
   */
  currentKey: K;
  onCurrentKeyChanged: (key: K) => void;
  /** Draws round buttons and fills the current one, as for the periods below a chart. */
  isPills?: boolean;
}

/** A row of equally wide choices, such as periods. */
export function TitleSelector<K extends string | number>(props: Props<K>) {
  const { items, currentKey, onCurrentKeyChanged, isPills = false } = props;
  const styles = useStyle(createStyles);
  // One percent less than an equal share, rounded, so that `space-between` has some room to
  // spread. Four items get 24% each, and the remaining 4% becomes the three gaps. Pills don't use
  // this, since they have `flex: 1` and a fixed gap. With an empty list the division gives
  // infinity, but then no tab is drawn that could use it.
  const width = `${Math.round(100 / items.length - 1)}%` as const;
  return (
    <View role="tablist" style={[styles.row, isPills && styles.pills]}>
      {items.map(({ key, name }) => {
        // A strict comparison: the number 1 and the string "1" are different keys.
        const selected = key === currentKey;
        return (
          <TouchableOpacity
            key={key}
            accessibilityRole="tab"
            aria-selected={selected}
            hitSlop={{ top: 3, bottom: 3 }}
            style={[
              styles.chip,
              isPills ? styles.pill : { width },
              selected && (isPills ? styles.currentPill : styles.current),
            ]}
            onPress={() => onCurrentKeyChanged(key)}
          >
            <Text
              numberOfLines={1}
              style={[
                styles.name,
                isPills && styles.pillName,
                selected && (isPills ? styles.currentPillName : styles.currentName),
              ]}
            >
              {name}
            </Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
