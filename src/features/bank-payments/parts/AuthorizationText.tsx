/*
 * Shows the statements of a payment authorization as paragraphs in the user's language. It takes
 * no props, as the facts of the payment stand elsewhere in the question.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { SUPPORT_EMAIL } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 8 },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Text that the user signs before their bank pays. */
export function AuthorizationText() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const email = SUPPORT_EMAIL;
  // Shown in this order. Each text also serves as its paragraph's key, so no two of them may read
  // the same in any language.
  const lines = [
    $st('stripe_authorize_statement'),
    $st('stripe_authorize_consent'),
    $st('stripe_authorize_once', { email }),
    $st('stripe_authorize_revoke', { email }),
    $st('stripe_authorize_valid'),
    $st('stripe_authorize_sign'),
  ];
  return (
    <View style={styles.box}>
      {lines.map((line) => (
        <Text key={line} style={styles.text}>
          {line}
        </Text>
      ))}
    </View>
  );
}
