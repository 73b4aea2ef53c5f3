import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CustomInput, type CustomInputProps } from './CustomInput';
import { FieldNote } from './FieldNote';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    label: { backgroundColor: theme.bg },
    note: { marginHorizontal: 15 },
  });

interface Props extends Omit<CustomInputProps, 'exception'> {
  /** What is wrong with the text, in a sentence. */
  error?: string;
  /** What helps to fill it, as long as nothing is wrong. */
  hint?: string;
}

/** A field of a page's form: what is wrong with its text stands right under it. */
export function FormField({ error, hint, style, inputProps, ...props }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={style}>
      <CustomInput
        labelStyle={styles.label}
        {...props}
        inputProps={{ accessibilityHint: error, ...inputProps }}
        exception={Boolean(error)}
      />
      <FieldNote error={error} hint={hint} style={styles.note} />
    </View>
  );
}
