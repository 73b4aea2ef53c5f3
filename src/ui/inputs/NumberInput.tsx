import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { showFocused } from '@/platform/focus';
import { keepCursor } from '@/platform/textCursor';
import { ownSize } from '../text/ownSize';
import { Text } from '../text/Text';
import { doubtfulNumber, isSameNumber, NumberInputParseValue, withoutLetters } from './numberText';
import { TextInput, type TextInputProps, type TextInputRef } from './TextInput';

export { NumberInputParseValue };

/** Extra space when the browser scrolls to the field, for the note on the field's lower edge. */
const roomBelow = Platform.OS === 'web' && ({ scrollMarginBottom: 8 } as TextStyle);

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
    // Moves the note with the number in use to the right, where the digits are. The field itself doesn't move, since it
    // fills the box.
    right: { justifyContent: 'flex-end' },
    center: { justifyContent: 'center' },
    field: { flex: 1, minWidth: 0, height: '100%', fontSize: 12, ...roomBelow },
    unit: { fontSize: 12, fontWeight: '700', color: theme.colorTextAccent },
    suffix: { minWidth: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
    separator: { width: 1, height: 8, marginRight: 8, backgroundColor: theme.secondary },
    // The note with the number in use lies on the field's lower edge, and reaches no further down than where other
    // notes of a field begin.
    inUse: {
      position: 'absolute',
      bottom: -6,
      paddingHorizontal: 5,
      borderRadius: 4,
      overflow: 'hidden',
      fontSize: 11,
      lineHeight: 14,
      fontWeight: '700',
      color: theme.bg,
      backgroundColor: theme.accent,
      pointerEvents: 'none',
      ...ownSize,
    },
  });

export interface NumberInputHandle {
  /** Empties the field without calling `onChanged`. */
  clear(): void;
  requestFocus(): void;
}

export interface NumberInputProps {
  /** Number that the field shows, whatever the user typed. Without it, the field keeps its own text. */
  value?: string;
  onChanged: (text: string) => void;
  /** Most digits after the decimal point. 0 allows whole numbers only; without it there is no limit. */
  precision?: number;
  supportNegative?: boolean;
  /** Whether the number can't be used. */
  isWrong?: boolean;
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

/** Keyboard with a minus. Only Android's number keyboard has one. */
const SIGNED_KEYBOARD = Platform.select({
  ios: 'numbers-and-punctuation',
  android: 'numeric',
  default: 'default',
} as const);

function keyboardFor(precision: number | undefined, supportNegative: boolean): TextInputProps {
  if (supportNegative) return { keyboardType: SIGNED_KEYBOARD };
  return { inputMode: precision !== undefined && precision <= 0 ? 'numeric' : 'decimal' };
}

/**
 * The field's text, next to the value that the caller keeps. While the user is in the field, their text stays as typed,
 * even if the caller writes the same number in another way ("12" for "12.", "0" for an empty field). A different
 * number, such as the largest allowed one, is shown at once.
 */
function useNumberText({ value, onChanged, precision, supportNegative }: NumberInputProps) {
  const field = useRef<TextInputRef>(null);
  const [typed, setTyped] = useState<string>();
  const [own, setOwn] = useState('');
  const read = (text: string) => NumberInputParseValue(text, supportNegative, precision);
  // The caller's number is never cut: the user must see the number that is used.
  const held = NumberInputParseValue(value ?? own, supportNegative);
  const number = read(typed ?? held);
  const isHeld = isSameNumber(number, held) || (number === '' && isSameNumber(held, '0'));

  const onChangeText = (text: string) => {
    const keep = (part: string) => withoutLetters(part, supportNegative);
    const kept = keep(text);
    if (kept !== text && field.current) keepCursor(field.current, keep);
    setTyped(kept);
    const entered = read(kept);
    // Written in short: many people would read a sixty that stays "60.000" as sixty thousand.
    const next = entered && new SafeDecimal(entered).toString();
    if (next === held) return;
    setOwn(next);
    onChanged(next);
  };

  const leave = () => setTyped(undefined);
  const clear = () => {
    leave();
    setOwn('');
  };
  const isTyped = typed !== undefined && isHeld;
  const inUse = isTyped ? doubtfulNumber(typed, number, precision) : undefined;
  return { field, shown: isTyped ? typed : held, inUse, onChangeText, leave, clear };
}

/** Wait before a doubtful text is explained (ms): on the way to "25,000" the user types "25,00". */
const DOUBT_TIME = 700;

/** Shows which number is used, when the typed text could mean two. */
function NumberInUse({ number, text }: { number: string; text: string }) {
  const styles = useStyle(createStyles);
  const [rested, setRested] = useState<string>();
  useEffect(() => {
    const resting = setTimeout(() => setRested(text), DOUBT_TIME);
    return () => clearTimeout(resting);
  }, [text]);
  // Scrolls to the number right at the key press: later the user may have scrolled on, to a button below.
  useEffect(showFocused, []);
  if (rested === undefined) return null;
  return (
    <Text role="alert" accessibilityLiveRegion="polite" style={styles.inUse}>
      {`= ${number}`}
    </Text>
  );
}

/** A field that only accepts a number. The caller gets a decimal text, never a half-typed one. */
export function NumberInput(props: NumberInputProps) {
  const { precision, supportNegative = false, inputProps, style, inputStyle, onFocus, onBlur, autoFocus } = props;
  const { rightText, rightTextStyle, suffixText, suffixTextStyle, ref } = props;
  const styles = useStyle(createStyles);
  const { field, shown, inUse, onChangeText, leave, clear } = useNumberText(props);
  const [isFocused, setFocused] = useState(false);
  useImperativeHandle(ref, () => ({ clear, requestFocus: () => field.current?.focus() }));
  const { textAlign } = StyleSheet.flatten(inputStyle) ?? {};
  const side = (textAlign === 'right' || textAlign === 'center') && styles[textAlign];
  return (
    <View style={[styles.box, side, isFocused && styles.focused, style]}>
      <TextInput
        ref={field}
        testID="TextInput_testID"
        inputAccessoryViewID="TextInput_inputAccessoryViewID"
        autoCapitalize="words"
        autoComplete="off"
        autoCorrect={false}
        {...keyboardFor(precision, supportNegative)}
        autoFocus={autoFocus}
        aria-invalid={props.isWrong}
        value={shown}
        onChangeText={onChangeText}
        style={[styles.field, inputStyle]}
        {...inputProps}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.();
          inputProps?.onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          leave();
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
      {inUse && <NumberInUse key={inUse} number={inUse} text={shown} />}
    </View>
  );
}
