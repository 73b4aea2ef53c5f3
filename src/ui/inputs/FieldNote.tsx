import { useLayoutEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { afterPress } from '@/platform/press';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    note: { marginTop: 6, marginHorizontal: 4, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    error: { color: theme.errorText },
  });

interface Note {
  error?: string;
  hint?: string;
}

/** What a press changes here waits for its end: the button under the finger stays where it is. */
function useStillNote({ error, hint }: Note): Note {
  const [shown, show] = useState<Note>({ error, hint });
  const isNew = shown.error !== error || shown.hint !== hint;
  useLayoutEffect(() => (isNew ? afterPress(() => show({ error, hint })) : undefined), [isNew, error, hint]);
  return shown;
}

/** What is to be said of a field, under it: what is wrong, else what helps to fill it. */
export function FieldNote({ style, ...note }: Note & { style?: StyleProp<TextStyle> }) {
  const styles = useStyle(createStyles);
  const { error, hint } = useStillNote(note);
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
