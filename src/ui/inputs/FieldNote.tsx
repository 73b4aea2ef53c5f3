/*
 * Shows one line of text below a field, and switches its colour and its role for screen readers
 * depending on whether it holds an error.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '../text/Text';

/**
 * `error` changes the colour alone and comes after `note` in the list of styles, so size and
 * margins stay the same.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    note: { marginTop: 6, marginHorizontal: 4, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    error: { color: theme.errorText },
  });

interface Props {
  error?: string;
  hint?: string;
  style?: StyleProp<TextStyle>;
}

/** Note below a field: its error, or else a hint that helps to fill it. */
export function FieldNote({ error, hint, style }: Props) {
  const styles = useStyle(createStyles);
  // Empty strings count as missing, so no blank line with a margin is left behind.
  if (!error && !hint) return null;
  return (
    <Text
      role={error ? 'alert' : undefined}
      accessibilityLiveRegion={error ? 'polite' : 'none'}
      style={[styles.note, !!error && styles.error, style]}
    >
      {error || hint}
    </Text>
  );
}
