import { Children, createContext, type ReactNode, type Ref, useContext } from 'react';
import { Text as RuntimeText, StyleSheet, type TextProps, type ViewInstance } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSpoken } from './useSpoken';

export type { TextProps };

/** The browser resolves a sheet's styles once, others at every draw: prices draw many texts. */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    /** Figures all have one width, so that ticking numbers stand still. */
    base: { fontFamily: 'Roboto', fontVariant: ['tabular-nums'] },
    color: { color: theme.accent },
  });

/** A text within another one takes its colour. */
const InsideText = createContext(false);

const wordsOf = (children: ReactNode): string =>
  Children.toArray(children)
    .filter((child) => typeof child !== 'object')
    .join('');

/** A text that screen readers say whenever it is another; an alert also when it appears. */
function LiveText(props: TextProps) {
  useSpoken(wordsOf(props.children), props.role === 'alert');
  return <RuntimeText {...props} />;
}

/**
 * The app's text: its font, the theme's colour unless `style` or a text around it has another, and a size of its own
 * whatever the system's. Every screen uses it in place of the runtime's.
 */
export function Text({ style, ...props }: TextProps & { ref?: Ref<ViewInstance> }) {
  const { base, color } = useStyle(createStyles);
  const isInside = useContext(InsideText);
  const Drawn = props.accessibilityLiveRegion === 'polite' ? LiveText : RuntimeText;
  const text = <Drawn allowFontScaling={false} {...props} style={[base, !isInside && color, style]} />;
  return isInside || typeof props.children === 'string' ? text : <InsideText value>{text}</InsideText>;
}
