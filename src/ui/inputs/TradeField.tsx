import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Text } from '../text/Text';
import { LabelInput2, type LabelInput2Props } from './LabelInput2';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    hint: { marginTop: 6, marginHorizontal: 4, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    error: { color: theme.errorText },
  });

/** What is to be said of a field, under it: what is wrong, else what helps to fill it. */
export function FieldNote({ error, hint }: { error?: string; hint?: string }) {
  const styles = useStyle(createStyles);
  if (!error && !hint) return null;
  return (
    <Text
      role={error ? 'alert' : undefined}
      accessibilityLiveRegion={error ? 'polite' : 'none'}
      style={[styles.hint, !!error && styles.error]}
    >
      {error || hint}
    </Text>
  );
}

export interface TradeFieldProps extends Omit<LabelInput2Props, 'style' | 'tintColor'> {
  error?: string;
  /** What is wrong is told elsewhere: beside several fields that don't go together. */
  isWrong?: boolean;
  hint?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

/** An amount field of the trade forms with its note. */
export function TradeField({
  error,
  isWrong = !!error,
  hint,
  testID,
  style,
  textInputProps,
  ...props
}: TradeFieldProps) {
  const theme = useTheme();
  return (
    <View style={style}>
      <LabelInput2
        {...props}
        textInputProps={{ accessibilityHint: error, ...(testID && { testID }), ...textInputProps }}
        tintColor={isWrong ? theme.warning : undefined}
      />
      <FieldNote error={error} hint={hint} />
    </View>
  );
}
