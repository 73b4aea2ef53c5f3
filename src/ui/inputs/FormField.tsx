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
  /** Sentence that says what is wrong with the text. */
  error?: string;
  /** Sentence that helps to fill the field, shown while nothing is wrong. */
  hint?: string;
}

/** A field in a page's form, with its error or hint right below. */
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
