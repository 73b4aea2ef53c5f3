/*
 * Presents the tax reports as the configuration describes them and leads on to the page that makes
 * one. The page loads the configuration and hands it to the presentation, which also runs the
 * greeting for new users. Going back passes through `leave`, which may first ask for a review. Two
 * stored marks, one for the greeting and one for the question at leaving, keep these dialogs from
 * coming again.
 */
import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { getHostConfig, webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { fastReport } from '@/core/reports/fastReport';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { askForReview } from '../parts/askForReview';
import { DarkPage } from '../parts/DarkPage';
import { hasReport } from '../sendReport';
import { taxIds } from '../testIds';
import { type TaxesConfig, useTaxes } from '../useTaxes';

/**
 * Appended directly to `configHost`, so the slash at its start is the only one put between the
 * two.
 */
const PICTURE = '/statics/common/taxes/taxHeaderImg.png';
const DISCLAIMER = '/blog/zorvik-us-tax-reports-disclaimer/';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    picture: { width: '100%', aspectRatio: 1.18, borderRadius: 24 },
    features: { marginVertical: 24, gap: 18 },
    feature: { flexDirection: 'row', alignItems: 'center', gap: 14 },
    icon: { width: 30, height: 30 },
    texts: { flex: 1 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: theme.accent },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    share: { minHeight: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
    shareText: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: theme.primary },
    small: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    link: { textDecorationLine: 'underline' },
  });

/** Whether a dialog was shown on this device. Each is shown only once. */
const wasShown = (key: LocalStorageKey) =>
  storedChoice<boolean>({ key, read: (stored) => stored === 'true', write: String });
/**
 * Both marks are made once for the module and not per render, so the hooks and the `choose` calls
 * below work on the same objects.
 */
const greeted = wasShown(LocalStorageKey.TAXES_NEW_USER_MODAL_VIEWED);
const askedAtLeaving = wasShown(LocalStorageKey.TAXES_QUIT_PAGE_MODAL_VIEWED);

/** Tells users about tax reports if they joined after the reports had begun. */
function useGreeting({ taxesYear, availableTimestamp: since }: TaxesConfig): void {
  const $st = useStr();
  const { userId, createTime, migrateTime } = useAccountInfo();
  // An empty or zero creation time falls through to the time of migration.
  const came = createTime || migrateTime;
  // Both times must be in the same unit. With reports since 1000, a user who came at 2000 is new,
  // while one who came at exactly 1000 is not. Without a user, a start or a time of coming, nobody
  // counts as new.
  const isNew = !!userId && since !== undefined && !!came && came > since;
  const isDone = greeted.useChoice();
  useEffect(() => {
    // Compared with `false` and not just negated, so a choice that is still undefined holds the
    // greeting back too.
    if (!isNew || isDone !== false) return;
    // Marked before the dialog opens, so the greeting counts as shown whatever the user answers.
    greeted.choose(true);
    askForReview('newUser', $st('taxes_new_user_desc', { year: String(taxesYear) }));
  }, [isNew, isDone, taxesYear, $st]);
}

function Presentation({ taxes }: { taxes: TaxesConfig }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Called here and not in the page, because it needs the configuration, which the page has only
  // inside `Loaded`.
  useGreeting(taxes);
  // Titles serve as keys of the features, so they must differ from each other. `!!desc` turns an
  // empty description into `false`, because React Native can't render a bare string outside a
  // text.
  return (
    <View>
      <Image source={{ uri: getHostConfig().configHost + PICTURE }} style={styles.picture} />
      <View style={styles.features}>
        {taxes.features?.map(({ title, icon, desc }) => (
          <View key={title} style={styles.feature}>
            <Image source={{ uri: icon }} style={styles.icon} />
            <View style={styles.texts}>
              <Text style={styles.title}>{title}</Text>
              {!!desc && <Text style={styles.text}>{desc}</Text>}
            </View>
          </View>
        ))}
      </View>
      <PButton
        block
        type="primary"
        text={$st('taxes_get_reports')}
        testID={taxIds.open}
        onPress={() => navigate(MainRouterName.TaxesReportPage)}
      />
      <TouchableOpacity testID={taxIds.share} style={styles.share} onPress={() => askForReview('share')}>
        <Icon name="star" size={16} color={theme.primary} />
        <Text style={styles.shareText}>{$st('taxes_share')}</Text>
      </TouchableOpacity>
      <Text style={styles.small}>
        {$st('taxes_disclaimer_download_1')}
        <Text accessibilityRole="link" style={styles.link} onPress={() => openURL(webPage(DISCLAIMER))}>
          {$st('taxes_disclaimer')}
        </Text>
        {$st('taxes_disclaimer_download_2')}
      </Text>
    </View>
  );
}

/** Page that presents the tax report, and leads to it. */
export default function TaxesLandingPage() {
  const $st = useStr();
  const taxes = useTaxes();
  const goBack = useGoBack();
  const wasAsked = askedAtLeaving.useChoice();
  // The empty list of dependencies reports a visit once per mount, not at each render.
  useEffect(() => fastReport({ key: 'taxes_enter_page' }), []);
  const leave = () => {
    // Goes straight back unless the signed-in user got a report since the app was opened and the
    // stored mark is exactly `false`.
    if (!hasReport() || wasAsked !== false) return goBack();
    askedAtLeaving.choose(true);
    // `goBack` runs only if the first button is pressed. After "review" or "stay" this page
    // remains open, and once the mark reads true the next press goes back without a question.
    askForReview('quit', undefined, goBack);
  };
  return (
    <DarkPage title={$st('taxes_title')} onBack={leave}>
      <Loaded of={taxes}>{(config) => <Presentation taxes={config} />}</Loaded>
    </DarkPage>
  );
}
