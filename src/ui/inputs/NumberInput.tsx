import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { Platform, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useLocale } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { separatorsOf } from '@/lib/common/NumberFormatter';
import { hasPointKey } from '@/platform/keyboard';
import { placeCursor, readCursor } from '@/platform/textCursor';
import { Text } from '../text/Text';
import {
  cursorAfterEdit,
  guessCursor,
  isSameNumber,
  NumberInputParseValue,
  plainNumber,
  readEdit,
  shownAfterEdit,
  withPoint,
} from './numberText';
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
  /** The field shows it, whatever was typed. Without it the field holds its own text. */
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
  /** With a point, however the field writes it. */
  shown: string;
  /** Where to put the cursor after the text was corrected. */
  cursor?: number;
}

/**
 * The text of the field beside the owner's value. What the user types stays as typed: an owner that hands back the same
 * number in other words ("12" for "12.", "0" for an emptied field) is heard when the field is left. One that holds
 * another number, such as the most that is allowed, is heard at once.
 */
function useNumberText({ value, onChanged, precision, supportNegative = false }: NumberInputProps) {
  const separators = separatorsOf(useLocale());
  const field = useRef<TextInputRef>(null);
  const selection = useRef({ start: 0, end: 0 });
  const [edit, setEdit] = useState<Edit>({ shown: value ?? '' });
  const [clean, setClean] = useState(value ?? '');
  const [isFocused, setFocused] = useState(false);

  const held =
    value === undefined || value === clean ? clean : NumberInputParseValue(value, supportNegative, precision);
  const typed = plainNumber(clean);
  const isTyping = isFocused && (isSameNumber(held, typed) || (typed === '' && isSameNumber(held, '0')));
  if (held !== clean && !isTyping) {
    setClean(held);
    setEdit({ shown: held });
  }

  // The platform puts the cursor at the end of a text that was corrected.
  useLayoutEffect(() => {
    if (edit.cursor !== undefined && field.current) placeCursor(field.current, edit.cursor);
  }, [edit]);

  const onChangeText = (typed: string) => {
    const before = withPoint(edit.shown, separators);
    const writing = { ...separators, hasPointKey: hasPointKey(separators.point) };
    const read = readEdit(before, typed, selection.current, writing);
    const next = NumberInputParseValue(read, supportNegative, precision);
    const shown = shownAfterEdit(edit.shown, read, next);
    if (withPoint(shown, separators) === typed) setEdit({ shown });
    else {
      const cursor = (field.current && readCursor(field.current)) ?? guessCursor(before, typed);
      setEdit({ shown, cursor: cursorAfterEdit(typed, cursor, next) });
    }
    if (next === clean) return;
    setClean(next);
    const number = plainNumber(next);
    if (number !== plainNumber(clean)) onChanged(number);
  };

  const onFocusChange = (focused: boolean) => {
    setFocused(focused);
    if (!focused && edit.shown !== clean) setEdit({ shown: clean });
  };

  const clear = () => {
    setClean('');
    setEdit({ shown: '' });
  };

  const onSelectionChange = ({ nativeEvent }: { nativeEvent: { selection: typeof selection.current } }) => {
    selection.current = nativeEvent.selection;
  };

  const shown = withPoint(edit.shown, separators);
  return { field, shown, isFocused, onChangeText, onSelectionChange, onFocusChange, clear };
}

/** A field that lets only a number through. The owner holds the value, a decimal text, and never a half-typed one. */
export function NumberInput(props: NumberInputProps) {
  const { precision, supportNegative = false, inputProps, style, inputStyle, onFocus, onBlur, autoFocus } = props;
  const { rightText, rightTextStyle, suffixText, suffixTextStyle, ref } = props;
  const styles = useStyle(createStyles);
  const { field, shown, isFocused, onChangeText, onSelectionChange, onFocusChange, clear } = useNumberText(props);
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
        onSelectionChange={onSelectionChange}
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
