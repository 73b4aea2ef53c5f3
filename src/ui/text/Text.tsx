import { Text as RuntimeText, type TextProps, type TextStyle } from 'react-native';

export type { TextProps };

/** Figures all have one width, so that ticking numbers stand still. */
const base: TextStyle = { fontFamily: 'Roboto', fontVariant: ['tabular-nums'] };

/** The app's text: its font, and a size of its own whatever the system's. Every screen uses it in place of the runtime's. */
export function Text({ style, ...props }: TextProps) {
  return <RuntimeText allowFontScaling={false} {...props} style={[base, style]} />;
}
