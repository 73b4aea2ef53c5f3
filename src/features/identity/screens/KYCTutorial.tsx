/*
 * Shows a scrolling page with a paragraph of text and three illustrated steps. It keeps no state
 * and sends nothing; a link in the paragraph is opened through `openURL`, and the header provides
 * the title.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { openURL } from '@/platform/openURL';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { LinkText } from '@/ui/text/LinkText';
import { Text } from '@/ui/text/Text';

/**
 * The text column stops growing at 480 and is centred on wider screens. A picture has no height of
 * its own and gets it from the ratio: in a column of 480 with 20 of padding on both sides it is
 * 440 wide and about 215 high.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    body: { width: '100%', maxWidth: 480, alignSelf: 'center', padding: 20 },
    text: { fontSize: 15, lineHeight: 22, color: theme.accent },
    link: { fontSize: 15, color: theme.zorvik },
    step: { marginTop: 24, marginBottom: 12, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    picture: {
      aspectRatio: 670 / 327,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 16,
      backgroundColor: theme.c_FFF1EA_26282C,
    },
  });

/**
 * Pairs of title and icon, shown from top to bottom in this order. The title also serves as the
 * React key, so a message may appear just once.
 */
const STEPS: readonly [MessageKey, IconName][] = [
  ['account_kyc_step_1', 'globe'],
  ['account_kyc_step_2', 'idCard'],
  ['account_kyc_step_3', 'shieldCheck'],
];

/** Page that explains the identity check to users whose region has no pages for it. */
export default function KYCTutorial() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The top inset moves the whole page down, header included. The bottom inset is added to the
  // scrolled content instead, so the list runs to the edge of the screen and its last picture can
  // still be scrolled clear of it: an inset of 34 gives 54.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={$st('kyc_verify_title')} />
      <ScrollView contentContainerStyle={[styles.body, { paddingBottom: bottom + 20 }]}>
        <LinkText
          autoLink
          text={$st('account_kyc_desc', { url: webPage('') })}
          style={styles.text}
          linkStyle={styles.link}
          onPress={openURL}
        />
        {STEPS.map(([title, picture]) => (
          <View key={title}>
            <Text style={styles.step}>{$st(title)}</Text>
            <View style={styles.picture}>
              <Icon name={picture} size={72} color={theme.zorvik} />
            </View>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}
