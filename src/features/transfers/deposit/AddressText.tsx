/*
 * Lays out a title, a text that can be selected and a row of buttons, all given by the caller,
 * which also handles the copying.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import type { LabelButtonProps } from '@/ui/buttons/LabelButton';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 6 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    text: { marginBottom: 8, fontSize: 17, lineHeight: 25, fontWeight: '700', color: theme.accent },
  });

/**
 * The testID goes to the text itself, not to the box, so a test that finds it can read the exact
 * address or memo.
 */
interface Props {
  title: string;
  text: string;
  testID: string;
  buttons: LabelButtonProps[];
}

/** Shows an address or memo in full, with buttons below. */
export function AddressText({ title, text, testID, buttons }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.box}>
      <Text style={styles.title}>{title}</Text>
      <Text selectable testID={testID} style={styles.text}>
        {text}
      </Text>
      <ButtonRow buttons={buttons} />
    </View>
  );
}
