import { memo } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Drawn, GRID } from './Drawn';
import { type Drawing, drawings, type IconName } from './drawings';

export type { IconName };

interface IconProps {
  name: IconName;
  size?: number;
  /** Without a colour, the icon has its own tint or else the theme's strongest text colour. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** One of the app's icons. Screen readers pass over icons, so a button with an icon needs a label of its own. */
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

/** Draws either one of the app's icons or a picture from a file or an address, tinted in one colour. */
export function Picture({ source, size, color, style }: PictureProps) {
  if (typeof source !== 'string') {
    return <Image source={source} tintColor={color} style={[{ width: size, height: size }, style]} />;
  }
  const { width, tintColor } = StyleSheet.flatten(style) ?? {};
  const tint = typeof tintColor === 'string' ? tintColor : color;
  return <Icon name={source} size={typeof width === 'number' ? width : size} color={tint} />;
}
