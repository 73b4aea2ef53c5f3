/*
 * Shows how the review of the documents stands, and takes the user out of the identity check.
 * `useReviewProgress` supplies the state: a verified user is congratulated, a refused one is sent
 * to the result page, and otherwise the page asks for patience. The header, the button and the
 * system's back press share `leave`, which looks through the navigation stack for the page where
 * the user came from.
 */
import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useBackPress } from '@/core/navigation/hooks';
import { navigate, navigationRef, popTo } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SupportLink } from '@/features/support';
import { AdvertisementSlot } from '@/ui/AdvertisementSlot';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationBackView } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { identityIds } from '../testIds';
import { useReviewProgress } from '../useReviewProgress';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    body: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24 },
    title: { marginTop: 24 },
    verified: { color: theme.isLight ? '#00B070' : '#FFFFFF' },
    text: { maxWidth: 320, marginTop: 8, marginBottom: 24, fontSize: 14, lineHeight: 20, textAlign: 'center' },
    quiet: { color: theme.accentSub },
    done: { width: 'auto', minWidth: 200, marginBottom: 24 },
    support: { marginBottom: 24 },
  });

/** Pages of the identity check. They are skipped on the way back, since the user has already sent what they ask for. */
const PAGES_OF_CHECK: readonly string[] = [
  MainRouterName.KYCTutorial,
  MainRouterName.KYCLevelOneApplyUS,
  MainRouterName.KYC_LEVEL_ONE_APPLY,
  MainRouterName.KycResultPage,
  MainRouterName.KYCLevelTwoResult,
];

/**
 * Goes back to the page before the identity check, such as a bot or a deposit. Users who came from the settings get to
 * the tabs.
 */
function leave(): void {
  // Without a navigation state the list is empty, the search gives -1, and the user gets to the
  // tabs.
  const routes = navigationRef.getRootState()?.routes ?? [];
  // Searches from the top of the stack, so the nearest page outside the check wins, even if an
  // older one lies deeper.
  const place = routes.findLastIndex(({ name }) => !PAGES_OF_CHECK.includes(name));
  // Index 0 is the bottom of the stack, which is reached through `navigate`, as for Security.
  // Otherwise the pages above the place are popped: with main, SupportPage, KycResultPage and
  // KYCLevelTwoResult the place is 1, and 4 - 1 - 1 = 2 pages go.
  if (place < 1 || routes[place]?.name === 'Security') navigate(MainRouterName.main);
  else navigationRef.dispatch(StackActions.pop(routes.length - 1 - place));
}

/** Page that follows the review of the user's documents. */
export default function KycLevelTwoResultPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const navigation = useNavigation();
  const insets = useSafeAreaInsets();
  const review = useReviewProgress();
  const progress = review.data;
  // Without this, the system's back press would go back by a single page, into a step that is
  // already done.
  useBackPress(() => {
    // The page stays mounted while another lies above it. Returning false then leaves the press to
    // that page, while true below says that it has been dealt with.
    if (!navigation.isFocused()) return false;
    leave();
    return true;
  });
  // Navigating is a side effect and has to wait until the render is over. Until then a refused
  // user sees the waiting view.
  useEffect(() => {
    if (progress === 'refused') navigation.dispatch(popTo(MainRouterName.KycResultPage));
  }, [progress, navigation]);

  // Whatever isn't verified is drawn as waiting, with the clock, the neutral button and the link
  // to support.
  const isVerified = progress === 'verified';
  return (
    <View testID={identityIds.progress} style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <NavigationBackView onPress={leave} />
      <Loaded of={review}>
        {() => (
          <View style={styles.body}>
            <Icon name={isVerified ? 'success' : 'clock'} size={100} color={isVerified ? theme.green : theme.zorvik} />
            <CenterTitleText
              isReadFirst
              isLive
              text={$st(isVerified ? 'user_kyc_verified' : 'kyc_loading')}
              style={[styles.title, isVerified && styles.verified]}
            />
            <Text style={[styles.text, styles.quiet]}>
              {$st(isVerified ? 'kyc_verified_tips' : 'kyc_loading_tips')}
            </Text>
            <PButton
              type={isVerified ? 'primary' : 'default'}
              text={$st(isVerified ? 'kyc_start_trading' : 'kyc_look_around')}
              testID={identityIds.done}
              style={styles.done}
              onPress={leave}
            />
            {!isVerified && <SupportLink style={styles.support} />}
            <AdvertisementSlot k="kyc_result" />
          </View>
        )}
      </Loaded>
    </View>
  );
}
