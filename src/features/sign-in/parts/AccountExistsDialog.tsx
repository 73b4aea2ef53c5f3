/*
 * Shows a card with a title, a text and two buttons, all given by the caller. It keeps no state
 * and doesn't close itself: a press only calls `onCancel` or `onConfirm`, so closing the dialog is
 * up to these callbacks.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 20, borderRadius: 16, backgroundColor: theme.dialog },
    content: { marginTop: 12, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    buttons: { marginTop: 24 },
  });

/**
 * The texts are shown as they come, so they must be translated already. `onCancel` belongs to the
 * first button, `onConfirm` to the second.
 */
interface Props {
  title: string;
  content: string;
  cancelText: string;
  confirmText: string;
  onCancel: () => void;
  onConfirm: () => void;
}

/** Leads someone who signs up a second time to the sign-in. */
export function AccountExistsDialog({ title, content, cancelText, confirmText, onCancel, onConfirm }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.card}>
      <CenterTitleText text={title} />
      <Text style={styles.content}>{content}</Text>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: cancelText, onPress: onCancel },
          { text: confirmText, onPress: onConfirm },
        ]}
      />
    </View>
  );
}
