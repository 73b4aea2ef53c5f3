/*
 * Shows a centred explanation with an optional button below it; both texts are drawn as given, so
 * callers translate them first.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { alignItems: 'center', gap: 24, paddingTop: 40, paddingHorizontal: 24 },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
  });

interface Props {
  desc: string;
  enterText?: string;
  /**
   * Matters only when enterText is set too: the button is drawn on the strength of its text, and a
   * handler alone shows nothing.
   */
  onEnterPress?: () => void;
}

/** Stands in place of a form that can't be used for the pair. */
export function BotUnAvailablePage({ desc, enterText, onEnterPress }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.page}>
      <Text style={styles.text}>{desc}</Text>
      {enterText && <PButton text={enterText} onPress={onEnterPress} />}
    </View>
  );
}
