import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { Platform, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { placeCursor, readCursor } from '@/platform/textCursor';
import { Text } from '../text/Text';
import { cursorAfterEdit, guessCursor, isSameNumber, NumberInputParseValue, shownAfterEdit } from './numberText';
import { TextInput, type TextInputProps, type TextInputRef } from './TextInput';

export { NumberInputParseValue };

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: {
      height: 35,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 10,
      borderWidth: 1,
      borderRadius: 5,
      borderColor: theme.secondarySub,
    },
    focused: { borderColor: theme.secondary },
    field: { flex: 1, minWidth: 0, height: '100%', fontSize: 12 },
    unit: { fontSize: 12, fontWeight: '700', color: theme.colorTextAccent },
    suffix: { minWidth: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
    separator: { width: 1, height: 8, marginRight: 8, backgroundColor: theme.secondary },
  });

export interface NumberInputHandle {
  /** Empties the field without a report. */
  clear(): void;
  requestFocus(): void;
}

export interface NumberInputProps {
  value?: string;
  onChanged: (text: string) => void;
  /** Digits after the point; no limit when absent, whole numbers for 0. */
  precision?: number;
  supportNegative?: boolean;
  inputProps?: TextInputProps;
  style?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  rightText?: string;
  rightTextStyle?: StyleProp<TextStyle>;
  suffixText?: string;
  suffixTextStyle?: StyleProp<TextStyle>;
  onFocus?: () => void;
  onBlur?: () => void;
  autoFocus?: boolean;
  ref?: Ref<NumberInputHandle>;
}

/** Of the number keys only Android's have the minus. */
const SIGNED_KEYBOARD = Platform.select({
  ios: 'numbers-and-punctuation',
  android: 'numeric',
  default: 'default',
} as const);

function keyboardFor(precision: number | undefined, supportNegative: boolean): TextInputProps {
  if (supportNegative) return { keyboardType: SIGNED_KEYBOARD };
  return { inputMode: precision !== undefined && precision <= 0 ? 'numeric' : 'decimal' };
}

interface Edit {
  shown: string;
  /** Where to put the cursor after the text was corrected. */
  cursor?: number;
}

/**
 * The text of the field beside the owner's value. What the user types stays as typed: an owner that hands back the same
 * number in other words ("12" for "12.", "0" for an emptied field) is heard when the field is left.
 */
function useNumberText({ value = '', onChanged, precision, supportNegative = false }: NumberInputProps) {
  const field = useRef<TextInputRef>(null);
  const [edit, setEdit] = useState<Edit>({ shown: value });
  const [clean, setClean] = useState(value);
  const [lastValue, setLastValue] = useState(value);
  const [isFocused, setFocused] = useState(false);

  if (value !== lastValue) {
    setLastValue(value);
    if (value !== clean) {
      const next = NumberInputParseValue(value, supportNegative, precision);
      setClean(next);
      const isTyping = isFocused && (isSameNumber(next, clean) || (clean === '' && isSameNumber(next, '0')));
      if (!isTyping) setEdit({ shown: next });
    }
  }

  // The platform puts the cursor at the end of a text that was corrected.
  useLayoutEffect(() => {
    if (edit.cursor !== undefined && field.current) placeCursor(field.current, edit.cursor);
  }, [edit]);

  const onChangeText = (typed: string) => {
    const next = NumberInputParseValue(typed, supportNegative, precision);
    const shown = shownAfterEdit(edit.shown, typed, next);
    if (shown === typed) setEdit({ shown });
    else {
      const cursor = (field.current && readCursor(field.current)) ?? guessCursor(edit.shown, typed);
      setEdit({ shown, cursor: cursorAfterEdit(typed, cursor, next) });
    }
    if (next === clean) return;
    setClean(next);
    onChanged(next);
  };

  const onFocusChange = (focused: boolean) => {
    setFocused(focused);
    const settled = isSameNumber(value, clean) ? value : clean;
    if (!focused && edit.shown !== settled) setEdit({ shown: settled });
  };

  const clear = () => {
    setClean('');
    setEdit({ shown: '' });
  };

  return { field, shown: edit.shown, isFocused, onChangeText, onFocusChange, clear };
}

/** A field that lets only a number through. The owner holds the value, a decimal text, and never a half-typed one. */
export function NumberInput(props: NumberInputProps) {
  const { precision, supportNegative = false, inputProps, style, inputStyle, onFocus, onBlur, autoFocus } = props;
  const { rightText, rightTextStyle, suffixText, suffixTextStyle, ref } = props;
  const styles = useStyle(createStyles);
  const { field, shown, isFocused, onChangeText, onFocusChange, clear } = useNumberText(props);
  useImperativeHandle(ref, () => ({ clear, requestFocus: () => field.current?.focus() }));
  return (
    <View style={[styles.box, isFocused && styles.focused, style]}>
      <TextInput
        ref={field}
        testID="TextInput_testID"
        inputAccessoryViewID="TextInput_inputAccessoryViewID"
        autoCapitalize="words"
        autoComplete="off"
        autoCorrect={false}
        {...keyboardFor(precision, supportNegative)}
        autoFocus={autoFocus}
        value={shown}
        onChangeText={onChangeText}
        style={[styles.field, inputStyle]}
        {...inputProps}
        onFocus={(event) => {
          onFocusChange(true);
          onFocus?.();
          inputProps?.onFocus?.(event);
        }}
        onBlur={(event) => {
          onFocusChange(false);
          onBlur?.();
          inputProps?.onBlur?.(event);
        }}
      />
      {rightText !== undefined && <Text style={[styles.unit, rightTextStyle]}>{rightText}</Text>}
      {suffixText !== undefined && (
        <View style={styles.suffix}>
          <View style={styles.separator} />
          <Text style={[styles.unit, suffixTextStyle]}>{suffixText}</Text>
        </View>
      )}
    </View>
  );
}
