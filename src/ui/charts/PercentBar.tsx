/*
 * Draws a rounded track with a filled part inside it, and optionally the percentage as text on one
 * side. The same `percent` string is both the width of the fill and the text, so the two can't
 * differ.
 */
import { type DimensionValue, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { useDesignUnits } from '../layout/UiUtils';
import { Text } from '../text/Text';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { fontSize: 11 },
  before: { width: 50, marginRight: 2 },
  after: { width: 45, textAlign: 'right' },
  fill: { height: '100%' },
});

interface Props {
  /**
   * Width of the whole track, without the text beside it.
   */
  width?: DimensionValue;
  /** The filled part of the bar, such as "35%". */
  percent: `${number}%`;
  /** Side where the filled part begins. */
  direction?: 'left' | 'right';
  color?: string;
  showText?: boolean;
  textDirection?: 'left' | 'right';
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A bar that shows a percentage. */
export function PercentBar({ width, percent, direction, color = '#505050', textDirection = 'right', ...props }: Props) {
  const theme = useTheme();
  // The radius is half of this height, which makes the ends round. A height in `style` changes the
  // track but not the radius.
  const height = useDesignUnits()(4);
  const borderRadius = height / 2;
  // The text has a fixed width on either side, so the track doesn't shift when the number of
  // digits changes.
  const text = props.showText && (
    <Text
      numberOfLines={1}
      style={[
        styles.text,
        textDirection === 'left' ? styles.before : styles.after,
        { color: theme.accentSub },
        props.textStyle,
      ]}
    >
      {percent}
    </Text>
  );
  // Only 'left' puts the fill at the left edge; without a `direction` it ends at the right edge.
  return (
    <View style={styles.row}>
      {textDirection === 'left' && text}
      <View
        style={[
          { width, height, borderRadius, backgroundColor: theme.c_F2F4F7_26282C },
          { alignItems: direction === 'left' ? 'flex-start' : 'flex-end' },
          props.style,
        ]}
      >
        <View style={[styles.fill, { width: percent, borderRadius, backgroundColor: color }]} />
      </View>
      {textDirection !== 'left' && text}
    </View>
  );
}
