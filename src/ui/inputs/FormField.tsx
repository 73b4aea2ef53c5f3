import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '../text/Text';
import { CustomInput, type CustomInputProps } from './CustomInput';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    label: { backgroundColor: theme.bg },
    note: { marginTop: 6, marginHorizontal: 15, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    error: { color: theme.errorText },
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
      {error ? (
        <Text role="alert" accessibilityLiveRegion="polite" style={[styles.note, styles.error]}>
          {error}
        </Text>
      ) : hint ? (
        <Text style={styles.note}>{hint}</Text>
      ) : null}
    </View>
  );
}
