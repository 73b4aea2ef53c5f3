import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { withoutLastDecimals } from '@/lib/common/figures';
import { heldInRoom, sizeInRoom } from '../text/AutoFitText';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    label: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    value: { lineHeight: 20, color: theme.accent },
    row: { width: '100%', marginTop: 10, flexDirection: 'row', justifyContent: 'space-between' },
  });

const SIDES = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

interface Props {
  label: string;
  value: string | number | ReactElement;
  align?: keyof typeof SIDES;
  /** Width for the figure, in points. A longer figure gets smaller letters. */
  room?: number;
}

const LARGEST = 14;
const LEAST = 10;

/**
 * Fits a figure into its room. It gets smaller letters; if they would be too small to read, its last decimals are left
 * out.
 */
function fitted(value: string, room: number): { text: string; size: TextStyle } {
  const sizeOf = (text: string) => Math.min(...text.split(' ').map((word) => sizeInRoom(word, room, LARGEST)));
  const text = sizeOf(value) < LEAST ? withoutLastDecimals(value) : value;
  const fontSize = Math.max(LEAST, sizeOf(text));
  return { text, size: { fontSize, ...heldInRoom(text, room, fontSize) } };
}

/** A figure below its name, for cards with details. */
export function DataItem({ label, value, align = 'left', room = Number.POSITIVE_INFINITY }: Props) {
  const styles = useStyle(createStyles);
  const side: StyleProp<TextStyle> = { textAlign: align };
  const figure = isValidElement(value) ? undefined : fitted(String(value), room);
  return (
    <View style={{ alignItems: SIDES[align] }}>
      <Text style={[styles.label, side]}>{label}</Text>
      {figure ? <Text style={[styles.value, side, figure.size]}>{figure.text}</Text> : value}
    </View>
  );
}

/** A line of figures, spread over its width. */
export function DataItemRow({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const styles = useStyle(createStyles);
  return <View style={[styles.row, style]}>{children}</View>;
}
