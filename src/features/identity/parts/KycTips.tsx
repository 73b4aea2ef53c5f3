/*
 * Offers a warning row that is one large button, and a ready-made prompt built on it. The row
 * takes its wording from the notice hook and leaves the press to its caller. The prompt adds the
 * decision whether to show at all, the page margins and the start of the check.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useCheckNotice } from '../useCheckNotice';
import { useKYCToDo } from '../useKYCDirect';

/**
 * `verify` styles a plain text that looks like a button; the whole row takes the press. Its
 * `overflow: 'hidden'` is needed for the rounded corners, because iOS doesn't clip a text's
 * background to its radius otherwise.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 10,
      paddingHorizontal: 12,
      borderRadius: 10,
      backgroundColor: theme.isLight ? '#F048481A' : theme.bgSub,
    },
    onPage: { marginTop: 8, marginHorizontal: 18 },
    text: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.errorText },
    verify: {
      minWidth: 58,
      paddingVertical: 4,
      paddingHorizontal: 10,
      borderRadius: 12,
      overflow: 'hidden',
      fontSize: 12,
      lineHeight: 16,
      textAlign: 'center',
      color: '#FFFFFF',
      backgroundColor: theme.red,
    },
  });

interface Props {
  onPress: () => void;
  /**
   * Applied after the row's own style, so it wins where both set the same property.
   */
  style?: StyleProp<ViewStyle>;
}

/** Tip that the identity check is missing, under review or refused. A press leads there. */
export function KycTips({ onPress, style }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { text, action } = useCheckNotice({ text: 'kyc_verify_prompt', action: 'account_kyc_go_certify' });
  return (
    <TouchableOpacity style={[styles.row, style]} onPress={onPress}>
      <Icon name="warningSolid" size={18} />
      <Text style={styles.text}>{$st(text)}</Text>
      <Text style={styles.verify}>{$st(action)}</Text>
    </TouchableOpacity>
  );
}

/** Asks users who can't trade yet to verify their identity. */
export function KycVerifyPrompt({ pageName }: { pageName: string }) {
  const styles = useStyle(createStyles);
  // Falsy when there is nothing to ask for, in which case the prompt takes up no space, margins
  // included.
  const verify = useKYCToDo(pageName);
  return verify ? <KycTips style={styles.onPage} onPress={() => verify({ autoStart: true })} /> : null;
}
