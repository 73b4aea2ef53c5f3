import { memo } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '@/core/theme/useTheme';
import { type Drawing, drawings, type IconName } from './drawings';

export type { IconName };

const GRID = 24;
const LINE = 1.6;
/** Small icons keep a line that can be seen. */
const THINNEST = 1.25;

/** Beside a long text an icon keeps its size. */
const styles = StyleSheet.create({ icon: { flexShrink: 0 } });

interface DrawnProps {
  drawing: Drawing;
  size: number;
  color: string;
  style?: StyleProp<ViewStyle>;
}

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

interface IconProps {
  name: IconName;
  size?: number;
  /** The icon's own colour, or the theme's strongest text colour, when none is given. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** An icon of the app's family. What can be pressed gives it a label of its own: screen readers pass over icons. */
export const Icon = memo(function Icon({ name, size = GRID, color, style }: IconProps) {
  const theme = useTheme();
  const drawing: Drawing = drawings[name];
  return <Drawn drawing={drawing} size={size} color={color ?? theme[drawing.tint ?? 'accent']} style={style} />;
});

export type PictureSource = IconName | ImageSourcePropType;

interface PictureProps {
  source: PictureSource;
  size: number;
  color?: string;
  style?: StyleProp<ImageStyle>;
}

/** For parts that take either an icon or a picture from a file or an address, tinted in one colour. */
export function Picture({ source, size, color, style }: PictureProps) {
  if (typeof source !== 'string') {
    return <Image source={source} tintColor={color} style={[{ width: size, height: size }, style]} />;
  }
  const { width, tintColor } = StyleSheet.flatten(style) ?? {};
  const tint = typeof tintColor === 'string' ? tintColor : color;
  return <Icon name={source} size={typeof width === 'number' ? width : size} color={tint} />;
}
