/*
 * Draws rows of equally wide segments that act as tabs, in two forms: one finds the current
 * segment by comparing values, the other by position. Both report a press to the caller and hold
 * no choice of their own, so the highlight moves only when a new `value` or `index` comes in. The
 * private `Segment` draws one cell for both, while each bar works out the styles and passes them
 * down. Keys come from the texts, so two items of a bar can't share one.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';

/**
 * The segments' radius of 10 is the bar's 12 less its padding of 2, so the corners of the current
 * block run parallel to those of the bar.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { height: 46, padding: 2, flexDirection: 'row', borderRadius: 12, backgroundColor: theme.c_F2F4F7_121317 },
    topBar: { backgroundColor: theme.c_F2F4F7_000000 },
    segment: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4, borderRadius: 10 },
    current: { backgroundColor: theme.c_FFFFFF_4 },
    topCurrent: { backgroundColor: theme.c_FFFFFF_26282C },
    text: { fontSize: 14, fontWeight: '700', color: theme.colorText4 },
    topText: { fontSize: 14, fontWeight: '500', color: theme.colorText4 },
    currentText: { fontWeight: '700', color: theme.c_FF7028_2 },
  });

interface SegmentProps {
  text: string;
  selected: boolean;
  style: StyleProp<ViewStyle>;
  textStyle: StyleProp<TextStyle>;
  onPress: () => void;
}

function Segment({ text, selected, style, textStyle, onPress }: SegmentProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      accessibilityRole="tab"
      aria-selected={selected}
      style={[styles.segment, style]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={textStyle}>
        {text}
      </Text>
    </TouchableOpacity>
  );
}

export interface SliderBarItem<V> {
  value: V;
  text: string;
  selectedStyle?: StyleProp<ViewStyle>;
  unselectedStyle?: StyleProp<ViewStyle>;
  /**
   * Applied after the two styles above, so it wins over them whether or not the segment is
   * selected.
   */
  style?: StyleProp<ViewStyle>;
  selectedTextStyle?: StyleProp<TextStyle>;
  unselectedTextStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
}

interface SliderBarProps<V> {
  items: readonly SliderBarItem<V>[];
  value?: V;
  onSelected: (value: V) => void;
  style?: StyleProp<ViewStyle>;
}

/** A row of segments, chosen by value. Each one can have a look of its own, such as green for buying. */
export function SliderBar<V>({ items, value, onSelected, style }: SliderBarProps<V>) {
  const styles = useStyle(createStyles);
  return (
    <View role="tablist" style={[styles.bar, style]}>
      {items.map((item) => {
        // Compared by identity, so a `V` that is an object must be the same object as in `items`.
        // Without a `value` no segment is current, unless an item's own value is undefined.
        const selected = item.value === value;
        return (
          <Segment
            key={item.text}
            text={item.text}
            selected={selected}
            style={[selected && styles.current, selected ? item.selectedStyle : item.unselectedStyle, item.style]}
            textStyle={[
              styles.text,
              selected && styles.currentText,
              selected ? item.selectedTextStyle : item.unselectedTextStyle,
              item.textStyle,
            ]}
            onPress={() => onSelected(item.value)}
          />
        );
      })}
    </View>
  );
}

interface SliderTopBarProps {
  items: readonly { text: string }[];
  /**
   * Counts from 0. A number outside `items`, such as -1, leaves all segments unselected.
   */
  index: number;
  onSelected: (position: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** Segments at the top of a page, chosen by position. */
export function SliderTopBar({ items, index, onSelected, style }: SliderTopBarProps) {
  const styles = useStyle(createStyles);
  return (
    <View role="tablist" style={[styles.bar, styles.topBar, style]}>
      {items.map(({ text }, position) => (
        <Segment
          key={text}
          text={text}
          selected={position === index}
          style={position === index && styles.topCurrent}
          textStyle={[styles.topText, position === index && styles.currentText]}
          onPress={() => onSelected(position)}
        />
      ))}
    </View>
  );
}
