import { type Ref, useState } from 'react';
import {
  Platform,
  TextInput as RuntimeTextInput,
  StyleSheet,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
} from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { whenLeft } from '@/platform/focus';
import { selectFocused } from '@/platform/textCursor';
import { countDeed } from '../buttons/useSingleTap';
import { noOutline } from '../layout/noOutline';

export type { TextInputProps };
export type TextInputRef = TextInputInstance;

/** The browser takes the cursor's colour from the style alone, and lets a field grow with its lines only when asked. */
const browserStyle = (theme: Theme): TextStyle & { caretColor?: string } =>
  Platform.OS === 'web' ? { ...noOutline, caretColor: theme.zorvik } : {};
const growing = Platform.OS === 'web' && ({ fieldSizing: 'content' } as TextStyle);

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    field: {
      padding: 0,
      fontFamily: 'Roboto',
      fontVariant: ['tabular-nums'],
      color: theme.colorTextAccent,
      ...browserStyle(theme),
    },
    focused: { borderColor: theme.secondary },
  });

interface Props extends TextInputProps {
  ref?: Ref<TextInputRef>;
}

/**
 * The field under every input of the app: its font, a size of its own whatever the system's, the brand's cursor. With a
 * border it shows where the focus is.
 */
export function TextInput({ style, selectTextOnFocus, onChangeText, onFocus, onBlur, ...props }: Props) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const [isFocused, setFocused] = useState(false);
  return (
    <RuntimeTextInput
      allowFontScaling={false}
      selectionColor={theme.zorvik}
      placeholderTextColor={theme.accentSub}
      keyboardAppearance={theme.name}
      underlineColorAndroid="transparent"
      selectTextOnFocus={selectTextOnFocus && Platform.OS !== 'web'}
      {...props}
      style={[styles.field, props.multiline && growing, style, isFocused && styles.focused]}
      onChangeText={(text) => {
        countDeed();
        onChangeText?.(text);
      }}
      onFocus={(event) => {
        if (selectTextOnFocus && !isFocused) selectFocused(event.target);
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        // After a look at another window "0.0" must not have become "0".
        whenLeft(event, () => {
          setFocused(false);
          onBlur?.(event);
        });
      }}
    />
  );
}
