/*
 * Offers a signed-out user two buttons, one to sign in and one to create an account. Both open
 * their screen with the same `params`.
 */
import { StyleSheet } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { homeIds } from '../testIds';

const styles = StyleSheet.create({ row: { marginHorizontal: 16, marginTop: 8, marginBottom: 6 } });

/**
 * Tells the opened screen where the user came from. Both buttons share this one object.
 */
const params = { lastScreen: 'home_banner_below' };

/** Buttons to sign in and to create an account, for users who aren't signed in. */
export function HomeSignInBanner() {
  const $st = useStr();
  const { isInitialized, userId } = useAccountInfo();
  // Until the account is read, a missing `userId` doesn't yet mean signed out, so nothing shows.
  if (!isInitialized || userId) return null;
  return (
    <ButtonRow
      style={styles.row}
      buttons={[
        {
          text: $st('home_sign_in'),
          testID: homeIds.signIn,
          onPress: () => navigate(MainRouterName.SignIn, params),
        },
        {
          text: $st('home_create_account'),
          testID: homeIds.signUp,
          onPress: () => navigate(MainRouterName.SignUp, params),
        },
      ]}
    />
  );
}
