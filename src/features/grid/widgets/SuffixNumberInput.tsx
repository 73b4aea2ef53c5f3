/*
 * Gives `NumberInput` a filled box, a small font and a right-aligned unit. Value and changes pass
 * straight through, so the owner holds the text.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { NumberInput, type NumberInputProps } from '@/ui/inputs/NumberInput';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { height: 40, backgroundColor: theme.bg },
    text: { fontSize: 13, color: theme.accent },
    suffix: { minWidth: 36, fontSize: 13, fontWeight: '400', textAlign: 'right', color: theme.accentSub },
  });

/**
 * `inputProps` is left out on purpose: it is filled in below, which is why the placeholder comes
 * as a prop of its own.
 */
interface Props
  extends Pick<
    NumberInputProps,
    'value' | 'onChanged' | 'precision' | 'suffixText' | 'style' | 'inputStyle' | 'rightText' | 'rightTextStyle'
  > {
  placeholder?: string;
}

/** A number in a box of its own, its unit at the end. */
export function SuffixNumberInput({ placeholder, style, inputStyle, ...props }: Props) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  // The caller's `style` and `inputStyle` come last in their lists and so win over the defaults.
  return (
    <NumberInput
      {...props}
      inputProps={{ placeholder, placeholderTextColor: theme.accentSub, selectionColor: theme.primary }}
      suffixTextStyle={styles.suffix}
      style={[styles.box, style]}
      inputStyle={[styles.text, inputStyle]}
    />
  );
}
