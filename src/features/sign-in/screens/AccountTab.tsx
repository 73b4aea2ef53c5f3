/*
 * Chooses what the account tab shows from the shared account info: a loading view, the signed-in
 * user or the prompt to sign in. Signing out goes through a confirmation to AccountManager. The
 * page isn't switched by hand afterwards; it follows when the account info no longer has a user.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccountManager } from '@/core/account/AccountManager';
import { accountDataOf, useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ZorvikAlert } from '@/ui/alerts/ZorvikAlert';
import { PButton } from '@/ui/buttons/PButton';
import { ComingSoon } from '@/ui/ComingSoon';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { SignInPromptView } from '../parts/SignInPromptView';
import { signInIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, justifyContent: 'center', backgroundColor: theme.bg },
    user: { alignItems: 'center', paddingHorizontal: 24, paddingBottom: 40, backgroundColor: theme.bg },
    label: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    name: { marginTop: 4, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    signOut: { marginTop: 20 },
    signOutText: { fontSize: 15 },
  });

/**
 * Kept apart from the tab so that its state lives only as long as it is shown. Once the user is
 * gone it unmounts, and the next sign-in starts with a button that isn't loading.
 */
function SignedInUser() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The name is the third entry of the tuple; the first two aren't needed here.
  const [, , name] = accountDataOf(useAccountInfo());
  const [isSigningOut, setSigningOut] = useState(false);
  const signOut = () => {
    // Set before the call, so the button is disabled while the sign-out runs and can't open the
    // question again.
    setSigningOut(true);
    AccountManager.shared.signOut().subscribe();
  };
  // Nothing is signed out by the first press. Only the alert's second action calls signOut; the
  // first has an empty callback.
  const ask = () =>
    ZorvikAlert.show({
      title: $st('sign_out_button'),
      content: $st('user_logout_warning_content'),
      actions: [
        { name: $st('button_cancel'), callBack: () => {} },
        { name: $st('sign_out_button'), callBack: signOut },
      ],
    });
  return (
    <View style={styles.user}>
      <Text style={styles.label}>{$st('signed_in_as')}</Text>
      <Text style={styles.name} testID={signInIds.signedIn}>
        {name}
      </Text>
      <PButton
        text={$st('sign_out_button')}
        testID={signInIds.signOut}
        loading={isSigningOut}
        disabled={isSigningOut}
        style={styles.signOut}
        textStyle={styles.signOutText}
        onPress={ask}
      />
    </View>
  );
}

/** Until the wallet is there, the account tab says who is signed in. */
export default function AccountTab() {
  const styles = useStyle(createStyles);
  const { isInitialized, userId } = useAccountInfo();
  // Has to come before the test of userId: until the account info is initialized, an empty userId
  // doesn't prove that nobody is signed in, and a signed-in user could see the prompt for a
  // moment.
  if (!isInitialized) return <LoadingView />;
  if (userId) {
    return (
      <>
        <ComingSoon />
        <SignedInUser />
      </>
    );
  }
  return (
    <View style={styles.page}>
      <SignInPromptView params={{ lastScreen: 'account' }} />
    </View>
  );
}
