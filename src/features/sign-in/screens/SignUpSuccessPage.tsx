/*
 * Fills the screen with a greeting and two ways to leave it. The upper button goes back and then
 * starts the identity check, the lower one just goes back. The page keeps no state and reads no
 * route params, so where the user lands depends only on the navigation history beneath it.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useKYCDirect } from '@/features/identity';
import { PButton } from '@/ui/buttons/PButton';
import { Icon } from '@/ui/icons/Icon';
import { linearGradient } from '@/ui/layout/linearGradient';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { signInIds } from '../testIds';

/**
 * linearGradient returns style properties that are spread into the page style, so the background
 * follows the theme together with the text colours.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, paddingHorizontal: 24, ...linearGradient('bottom', theme.primarySub, theme.bg) },
    greeting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    title: { marginTop: 24 },
    tip: { maxWidth: 320, marginTop: 12, fontSize: 15, lineHeight: 22, textAlign: 'center', color: theme.accentSub },
    buttons: { width: '100%', maxWidth: 480, alignSelf: 'center', gap: 12 },
    later: { backgroundColor: 'transparent' },
  });

/** Greets a new user. Closing the greeting leads back to the page on which they wanted an account. */
export default function SignUpSuccessPage() {
  const navigation = useNavigation();
  const $st = useStr();
  // The hook has to run during render; the function that it returns is called later, on the press.
  const verify = useKYCDirect('sign_up');
  const theme = useTheme();
  const styles = useStyle(createStyles);
  // The insets are applied as padding of the view that carries the gradient, so the colours reach
  // the screen edges while the content stays clear of bars. A bottom inset of 34 gives a padding
  // of 58.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom + 24 }]}>
      <View style={styles.greeting}>
        <Icon name="success" size={88} color={theme.primary} />
        <CenterTitleText isReadFirst text={$st('sign_up_success_title')} style={styles.title} />
        <Text style={styles.tip}>{$st('sign_up_success_tip')}</Text>
      </View>
      <View style={styles.buttons}>
        <PButton
          block
          type="primary"
          text={$st('sign_up_verify')}
          testID={signInIds.verify}
          onPress={() => {
            // The greeting is closed before the check starts, so that it doesn't remain beneath
            // what follows and greet the user again on the way back.
            navigation.goBack();
            verify();
          }}
        />
        <PButton
          block
          text={$st('button_later')}
          testID={signInIds.later}
          style={styles.later}
          onPress={navigation.goBack}
        />
      </View>
    </View>
  );
}
