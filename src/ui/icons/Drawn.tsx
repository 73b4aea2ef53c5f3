import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Drawing } from './drawings';
import { Path, Svg } from './svg';

export const GRID = 24;
const LINE = 1.6;
/** Thinnest line of an icon, in points: small icons need it to be seen. */
const THINNEST = 1.25;

/** Keeps an icon's size beside a long text. */
const styles = StyleSheet.create({ icon: { flexShrink: 0 } });

interface DrawnProps {
  drawing: Drawing;
  size: number;
  color: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * Draws one of the app's icons. It doesn't need the long table of all icons, so the app's start loads only a few of
 * them.
 */
export function Drawn({ drawing, size, color, style }: DrawnProps) {
  const stroke = {
    strokeWidth: Math.max(LINE, (THINNEST * GRID) / size),
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
  } as const;
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${GRID} ${GRID}`} fill="none" style={[styles.icon, style]}>
      {drawing.fill && <Path d={drawing.fill} fill={color} />}
      {drawing.line && <Path d={drawing.line} stroke={color} {...stroke} />}
      {drawing.mark && <Path d={drawing.mark} stroke="#FFFFFF" {...stroke} />}
    </Svg>
  );
}
