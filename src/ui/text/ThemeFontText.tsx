import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import type { ThemeColor } from '@/core/theme/ZorvikTheme';
import { UiConstants } from '../layout/UiConstants';
import { Text } from './Text';

export interface ThemeFontTextProps {
  fontFamily?: 'regular' | 'medium' | 'semibold';
  color?: string;
  fontSize?: number;
  textAlign?: TextStyle['textAlign'];
  lineHeight?: number;
  numberOfLines?: number;
  /** Whether the text has the colour of a rising or falling price, by the sign of `judgeRiseAndFallColorValue`. */
  useRiseAndFallColor?: boolean;
  judgeRiseAndFallColorValue?: number;
  textThemeColorKey?: ThemeColor;
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

/**
 * A text with a colour of the theme. If several properties give a colour, `style` comes first, then
 * `textThemeColorKey`, the colour of a price, and `color`.
 */
export function ThemeFontText({
  fontFamily = 'regular',
  color,
  fontSize = 16,
  textAlign = 'auto',
  lineHeight,
  numberOfLines,
  useRiseAndFallColor = false,
  judgeRiseAndFallColorValue = 0,
  textThemeColorKey,
  style,
  children,
}: ThemeFontTextProps) {
  const theme = useTheme();
  const own = StyleSheet.flatten(style);
  const isStrong = fontFamily !== 'regular' || own?.fontWeight === '500' || own?.fontWeight === '700';
  return (
    <Text
      numberOfLines={numberOfLines}
      style={[
        { color: color ?? theme.accent, fontSize, textAlign, lineHeight },
        useRiseAndFallColor && { color: judgeRiseAndFallColorValue >= 0 ? theme.increase : theme.decrease },
        textThemeColorKey && { color: theme[textThemeColorKey] },
        own,
        isStrong && { fontWeight: UiConstants.bold },
      ]}
    >
      {children}
    </Text>
  );
}
