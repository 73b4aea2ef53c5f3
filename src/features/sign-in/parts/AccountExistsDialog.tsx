import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 20, borderRadius: 16, backgroundColor: theme.dialog },
    title: { fontSize: 18, lineHeight: 26, fontWeight: '700', textAlign: 'center', color: theme.accent },
    content: { marginTop: 12, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    buttons: { marginTop: 24, flexDirection: 'row', gap: 12 },
    button: { flex: 1, width: 'auto' },
    cancel: { backgroundColor: theme.primarySub },
    label: { fontSize: 15 },
  });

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
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.content}>{content}</Text>
      <View style={styles.buttons}>
        <PButton
          text={cancelText}
          testID={overlayIds.action(0)}
          style={[styles.button, styles.cancel]}
          textStyle={styles.label}
          onPress={onCancel}
        />
        <PButton
          type="primary"
          text={confirmText}
          testID={overlayIds.action(1)}
          style={styles.button}
          textStyle={styles.label}
          onPress={onConfirm}
        />
      </View>
    </View>
  );
}
