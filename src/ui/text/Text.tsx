import { Children, createContext, type ReactNode, type Ref, useContext } from 'react';
import { Text as RuntimeText, StyleSheet, type TextProps, type ViewInstance } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSpoken } from './useSpoken';

export type { TextProps };

/** A browser works out the styles of a style sheet once, but all others at every draw. Prices draw many texts. */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    /** All digits have the same width, so that changing numbers don't move. */
    base: { fontFamily: 'Roboto', fontVariant: ['tabular-nums'] },
    color: { color: theme.accent },
  });

/** Whether a text is inside another one, whose colour it then takes. */
const InsideText = createContext(false);

const wordsOf = (children: ReactNode): string =>
  Children.toArray(children)
    .filter((child) => typeof child !== 'object')
    .join('');

/** A text that screen readers announce when it changes. An alert is also announced when it appears. */
function LiveText(props: TextProps) {
  useSpoken(wordsOf(props.children), props.role === 'alert');
  return <RuntimeText {...props} />;
}

/**
 * The app's text, which every screen uses instead of the runtime's. It has the app's font, and the theme's colour
 * unless `style` or a text around it has another. Its size doesn't follow the phone's setting.
 */
export function Text({ style, ...props }: TextProps & { ref?: Ref<ViewInstance> }) {
  const { base, color } = useStyle(createStyles);
  const isInside = useContext(InsideText);
  const Drawn = props.accessibilityLiveRegion === 'polite' ? LiveText : RuntimeText;
  const text = <Drawn allowFontScaling={false} {...props} style={[base, !isInside && color, style]} />;
  return isInside || typeof props.children === 'string' ? text : <InsideText value>{text}</InsideText>;
}
