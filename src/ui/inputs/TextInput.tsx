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

/**
 * Styles for browsers: there the cursor's colour must be in the style, and a field grows with its lines only if the
 * style says so.
 */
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
 * The text field behind all inputs of the app. It has the app's font and the brand's cursor. Its size doesn't follow
 * the phone's setting. A border shows the focus.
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
      // A browser's field doesn't know `submitBehavior`, and would lose the focus.
      blurOnSubmit={props.submitBehavior === 'submit' ? false : undefined}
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
        // The field doesn't count as left while the user looks at another window: "0.0" must not become "0" then.
        whenLeft(event, () => {
          setFocused(false);
          onBlur?.(event);
        });
      }}
    />
  );
}
