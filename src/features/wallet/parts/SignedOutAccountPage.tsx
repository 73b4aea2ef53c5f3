/*
 * Stands in for the account tab when there is no signed-in user. It puts the buttons for creating
 * an account and for signing in above the same settings menu that the settings feature provides,
 * so settings and help can be reached without an account.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SettingsMenuList, SettingsPageContainer } from '@/features/settings';
import { preparedSignIn } from '@/features/sign-in';
import { signInIds } from '@/features/sign-in/testIds';
import { PButton } from '@/ui/buttons/PButton';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';

/**
 * Passed along by both buttons, so that either screen knows that the user came from the account
 * tab. It is a constant shared by all presses and is copied, not changed, when more is added.
 */
const params = { lastScreen: 'account' };

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginVertical: 20, textAlign: 'left' },
    buttons: { flexDirection: 'row', gap: 14 },
    button: { flex: 1, width: 'auto' },
    signIn: { backgroundColor: theme.card },
    menu: { marginTop: 30, marginBottom: 12, fontSize: 16, fontWeight: '700', color: theme.accent },
  });

/** The ACCOUNT tab while nobody is signed in. */
export function SignedOutAccountPage() {
  // For signing in, preparedSignIn is called at the press and not during rendering, so its values
  // are current. It is spread last, so its fields win over those of params if both have the same
  // key.
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <SettingsPageContainer pageBgColor="gray">
      <CenterTitleText text={$st('account')} style={styles.title} />
      <View style={styles.buttons}>
        <PButton
          type="primary"
          text={$st('create_account_button')}
          testID={signInIds.promptSignUp}
          style={styles.button}
          onPress={() => navigate(MainRouterName.SignUp, params)}
        />
        <PButton
          text={$st('sign_in_button')}
          testID={signInIds.promptSignIn}
          style={[styles.button, styles.signIn]}
          onPress={() => navigate(MainRouterName.SignIn, { ...params, ...preparedSignIn() })}
        />
      </View>
      <Text role="heading" style={styles.menu}>
        {$st('settings_and_help')}
      </Text>
      <SettingsMenuList itemBgColor={theme.card} />
    </SettingsPageContainer>
  );
}
