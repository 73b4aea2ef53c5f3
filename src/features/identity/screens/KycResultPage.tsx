/*
 * Shows how far the user has come in the identity check and leads them on from there. The page
 * fetches fresh data, and `Result` turns it into one level and state with `standingOf`, which feed
 * the cards, the report and the explanation alike. The confirm button and the automatic start
 * share `start`, while a refusal is also explained unasked. The "already told" flag lives in a
 * ref, so setting it causes no new render.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { useFreshKycData } from '@/core/account/kycData';
import { useAccountInfo } from '@/core/account/useAccount';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { fastReport } from '@/core/reports/fastReport';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type KycInfo, UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Loaded } from '@/ui/loading/Loaded';
import { KYCProtocolView } from '../parts/KYCProtocolView';
import { KycStateCardView } from '../parts/KycStateCardView';
import { isRefusal, nextStep, standingOf } from '../standing';
import { useExplanation } from '../useExplanation';
import { verifyIdentity } from '../useKYCDirect';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.c_F8F9FB_000000 },
    body: { width: '100%', maxWidth: 480, alignSelf: 'center', padding: 16, gap: 16 },
  });

const MIXPANEL = [DATA_REPORT_CHANNEL.enumMixpanel];

function Result({ data }: { data: KycInfo }) {
  const styles = useStyle(createStyles);
  const { autoStart } = useRouteParams<'KycResultPage'>();
  const { userId } = useAccountInfo();
  const standing = standingOf(data);
  const { level, state } = standing;
  const explain = useExplanation(standing);
  const isFocused = useIsFocused();
  const isRefused = isRefusal(state);
  const start = () => {
    // Without a user id there is nothing to continue, so signing in comes first. The `result` step
    // is explained here because `verifyIdentity` would answer it by navigating to this same page.
    if (!userId) gotoSignInOrSignUp();
    else if (nextStep(data) === 'result') explain();
    else verifyIdentity('kycinfo');
  };

  // Reports when the content first appears and again when the level changes; a new state on the
  // same level sends nothing.
  useEffect(() => {
    fastReport({ key: 'kyc_info_status', level_app: level, channel: MIXPANEL });
  }, [level]);
  // Each refusal is explained once, and only while this page is in front.
  const isTold = useRef(false);
  // Without a dependency list this runs after each render, so it uses the current `explain`. The
  // flag is what prevents a repeat; a state that isn't a refusal clears it, so a refusal after a
  // new review is explained again.
  useEffect(() => {
    if (!isRefused) isTold.current = false;
    else if (isFocused && !isTold.current) {
      isTold.current = true;
      explain();
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page goes on once, from where the user stands when it opens
  useEffect(() => {
    // A refusal is left out because the effect above already explains it; starting here too would
    // explain it twice.
    if (autoStart && AppConstants.isProductUS && !isRefused) start();
  }, []);

  return (
    <ScrollView contentContainerStyle={styles.body}>
      <KycStateCardView currentLevel={level} levelState={state} onConfirm={start} onReason={explain} />
      <KYCProtocolView isResultPage currentLevel={level === 1 && AppConstants.isProductUS ? 0 : level} />
    </ScrollView>
  );
}

/** Page with the state of the user's identity check, and what each level allows. */
export default function KycResultPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top, bottom } = useSafeAreaInsets();
  const { userId } = useAccountInfo();
  // A signed-out user gets `UNKNOWN_KYC` in place of this data, so there is something to show and
  // `start` can send them to sign in.
  const known = useFreshKycData();
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
      <NavigationHeader title={$st('kyc_verify_title')} />
      <Loaded of={userId ? known : { ...known, data: UNKNOWN_KYC }}>{(data) => <Result data={data} />}</Loaded>
    </View>
  );
}
