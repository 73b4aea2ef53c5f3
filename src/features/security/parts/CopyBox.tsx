/*
 * Draws a label and a text in a box that can be pressed as a whole. A press hands the text to the
 * clipboard, shows a toast if that worked, and then tells the parent.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { copyText } from '@/platform/clipboard';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: {
      padding: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    texts: { flex: 1, gap: 2 },
    label: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    text: { fontSize: 15, lineHeight: 22, fontWeight: '500', color: theme.accent },
  });

interface Props {
  /**
   * Changes neither the look nor the copying, only the test IDs: the box gets one made from this
   * value, and for "key" the text itself gets one as well.
   */
  what: 'account' | 'key';
  label: string;
  text: string;
  /**
   * Called after the copying has ended, even if copyText gave false, so it doesn't prove that the
   * text is on the clipboard.
   */
  onCopied?: () => void;
}

/** A text that is needed in another app: a press copies it. */
export function CopyBox({ what, label, text, onCopied }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const copy = async () => {
    // The toast waits for the result, so the user isn't told of a copy that didn't happen.
    if (await copyText(text)) toast($st('copy_success'));
    onCopied?.();
  };
  return (
    <TouchableOpacity testID={securityIds.copy(what)} style={styles.box} onPress={() => void copy()}>
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        <Text style={styles.text} testID={what === 'key' ? securityIds.authenticatorKey : undefined}>
          {text}
        </Text>
      </View>
      <Icon name="copy" size={20} color={theme.zorvik} />
    </TouchableOpacity>
  );
}
