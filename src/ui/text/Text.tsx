import { createContext, useContext } from 'react';
import { Text as RuntimeText, type TextProps, type TextStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';

export type { TextProps };

/** Figures all have one width, so that ticking numbers stand still. */
const base: TextStyle = { fontFamily: 'Roboto', fontVariant: ['tabular-nums'] };

/** A text within another one takes its colour. */
const InsideText = createContext(false);

/**
 * The app's text: its font, the theme's colour unless `style` or a text around it has another, and a size of its own
 * whatever the system's. Every screen uses it in place of the runtime's.
 */
export function Text({ style, ...props }: TextProps) {
  const { accent: color } = useTheme();
  const isInside = useContext(InsideText);
  const text = <RuntimeText allowFontScaling={false} {...props} style={[base, !isInside && { color }, style]} />;
  return isInside || typeof props.children === 'string' ? text : <InsideText value>{text}</InsideText>;
}
