/*
 * Draws the card on the home page that leads a user to their next step, with a contact link below
 * it. Account state, identity data and the caller's `hadDeposit` go into `nextGuide`, whose answer
 * picks the card or hides the section. The card's texts come from the refusal of an identity check
 * if there is one, else from the operators' file, else from the built-in texts in guides.ts.
 */
import { StyleSheet, View } from 'react-native';
import { useKycData } from '@/core/account/kycData';
import { useZorvikAppAdData } from '@/core/config/homeGuide';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { communityLinks } from '@/core/settings';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { refusalText } from '@/features/identity';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { homeIds } from '../testIds';
import { getGuideData, type HomeGuideData, nextGuide } from './guides';
import { HighlightedText } from './HighlightedText';
import { HomeGuideCard } from './HomeGuideCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: {
      marginTop: 8,
      marginHorizontal: 16,
      paddingTop: 20,
      paddingBottom: 12,
      alignItems: 'center',
      borderWidth: 1,
      borderRadius: 16,
      borderColor: theme.divider,
      backgroundColor: theme.card,
      boxShadow: '0 2px 12px rgba(0, 0, 0, 0.05)',
    },
    contact: { minHeight: 36, justifyContent: 'center' },
    contactText: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: theme.accentSub },
  });

/** Shows a new user's next step: to sign up, to verify their identity, or to deposit. It goes when all are done. */
export function HomeGuideSection({ hadDeposit }: { hadDeposit: boolean | undefined }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const file = useZorvikAppAdData();
  const kycData = useKycData();
  // Stays undefined until the account has been read. `nextGuide` then gives no step, so a
  // signed-in user doesn't see the sign-up card flash at the start.
  const isSignedIn = useAppSelector(({ accountInfo: { isInitialized, userId } }) =>
    isInitialized ? Boolean(userId) : undefined,
  );
  const type = nextGuide({ isSignedIn, kycData, hadDeposit });
  // The hooks stand above this return, since React needs the same hooks in each render.
  if (!type) return null;
  const refusal = type === 'kyc' && kycData ? refusalText(kycData) : undefined;
  // A refusal replaces the whole card, the operators' one included, and leaves a single button.
  // Its `page_name` of 'kyc' is what `useGuideAction` answers by starting the verification.
  const refused: HomeGuideData | undefined = refusal && {
    desc: $st(refusal),
    center: { title: $st('kyc_banner_details'), action: { page_name: 'kyc', type: 'router', name: 'kyc' } },
  };
  // The contact link shows only when at least one community link is filled in.
  return (
    <View testID={homeIds.guide(type)} style={styles.box}>
      <HomeGuideCard
        guideType={type}
        guideData={refused || getGuideData(type, file)}
        // The operators' texts fit into two lines. The reason for a refused identity check shows in full.
        numberOfLines={refused ? undefined : 2}
      />
      {Object.values(communityLinks()).some(Boolean) && (
        <TouchableOpacity
          testID={homeIds.contact}
          hitSlop={4}
          style={styles.contact}
          onPress={() => navigate(MainRouterName.Contact)}
        >
          <HighlightedText
            text={$st('home_login_contact_us')}
            highlight={$st('home_login_contact_us_link')}
            style={styles.contactText}
          />
        </TouchableOpacity>
      )}
    </View>
  );
}
