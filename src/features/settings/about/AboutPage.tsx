/*
 * Shows the app's logo and version above a list of rows that open legal pages of the website. The
 * logo also leads further: `useTesterTaps` counts its taps and may ask for a module id after ten
 * quick ones, and a long press opens the page with facts about the app and the device. A row's
 * path becomes a full address only when the row is pressed.
 */
import { Image, StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { TouchableNoFeedBack } from '@/ui/buttons/TouchableNoFeedBack';
import { MenuRow } from '@/ui/rows/MenuRow';
import { Text } from '@/ui/text/Text';
import { SettingsPage } from '../parts/SettingsPage';
import { settingsIds } from '../testIds';
import { useTesterTaps } from './useTesterTaps';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { alignItems: 'center', paddingTop: 24, paddingBottom: 32 },
    logo: { width: 88, height: 88, borderRadius: 20 },
    version: { marginTop: 16, fontSize: 14, lineHeight: 20, color: theme.accentSub },
  });

/** Legal pages of the website, each with the key of its title. */
const PAGES = [
  ['privacy_policy', '/blog/privacy-policy/'],
  ['about_disclaimer', '/blog/important-information-about-use-of-the-zorvik-us-platform-and-risk-disclaimer/'],
  ['user_conduct_code', '/blog/user-conduct-code/'],
  ['user_terms_of_service', '/blog/user-agreement/'],
  ['user_terms_of_disclosure', '/blog/license-information/'],
] as const;

/** Page with the app's version and the terms to which the user agrees. */
export default function AboutPage() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  // The hook keeps its count in a ref, so taps don't render the page again.
  const countTap = useTesterTaps();
  // Both go into one text: a `versionName` of 2.4.0 and a `version` of 310 are shown as "2.4.0
  // (310)".
  const { version, versionName } = AppConstants;
  // The title key of a legal page is also its row's React key and goes into its test id, so no two
  // entries of `PAGES` may share one.
  return (
    <SettingsPage title={$st('account_about')}>
      <View style={styles.head}>
        <TouchableNoFeedBack
          testID={settingsIds.logo}
          onPress={countTap}
          onLongPress={() => navigate(MainRouterName.DevPage)}
        >
          <Image source={require('@/assets/icon.png')} style={styles.logo} />
        </TouchableNoFeedBack>
        <Text style={styles.version}>{$st('account_about_version', { version: `${versionName} (${version})` })}</Text>
      </View>
      {PAGES.map(([title, path]) => (
        <MenuRow
          key={title}
          title={$st(title)}
          testID={settingsIds.legal(title)}
          onPress={() => openURL(webPage(path))}
        />
      ))}
    </SettingsPage>
  );
}
