/*
 * Shows the statements that the user agrees to, followed by links to the processor's terms and
 * privacy pages. It holds no state and sends nothing: the fields that go to the service with the
 * payment are put together by `agreementOf`.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { processorPages, SUPPORT_EMAIL } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PageLink } from '@/features/verification';
import { openURL } from '@/platform/openURL';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 8 },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    link: { alignSelf: 'flex-start' },
  });

/** Text that the user signs before a linked account pays. */
export function SignedText() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const email = SUPPORT_EMAIL;
  const { terms, privacy } = processorPages();
  // Each text is also the React key of its line, so two entries mustn't have the same wording.
  const lines = [
    $st('ach_sign_statement'),
    $st('ach_sign_consent'),
    $st('ach_sign_once', { email }),
    $st('ach_sign_revoke', { email }),
    $st('ach_sign_terms'),
  ];
  // `as const` keeps the pairs as tuples, so that text and address can be taken apart by position
  // below.
  const links = [
    [$st('ach_circle_terms'), terms],
    [$st('ach_circle_privacy'), privacy],
  ] as const;
  return (
    <View style={styles.box}>
      {lines.map((line) => (
        <Text key={line} style={styles.text}>
          {line}
        </Text>
      ))}
      {links.map(([text, url]) => (
        <PageLink key={text} text={text} style={styles.link} onPress={() => openURL(url)} />
      ))}
    </View>
  );
}
