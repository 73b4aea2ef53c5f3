/*
 * Fills an otherwise empty place with a picture, a message and two buttons. The buttons open the
 * sign-in and the sign-up page through the app-wide navigate function, so the view needs no
 * navigation object from its parent.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { Illustration } from '@/ui/icons/Illustration';
import { Text } from '@/ui/text/Text';
import { signInIds } from '../testIds';

const IMAGE_SIZE = 122;

/**
 * The row of buttons fills the width up to 400; on wider screens the box keeps it centred.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', paddingHorizontal: 24 },
    text: { marginTop: 12, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    buttons: { width: '100%', maxWidth: 400, marginTop: 30 },
  });

interface Props {
  /**
   * Multiplies the picture's size alone: 0.5 gives 122 * 0.5 = 61, while text and buttons stay as
   * they are.
   */
  imageScale?: number;
  /** Parameters for the sign-in and sign-up pages. */
  params?: RouteParams['SignUp'];
}

/** Asks the user to sign in or to create an account, in place of a list or page with something of their own. */
export function SignInPromptView({ imageScale = 1, params }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.box} testID={signInIds.prompt}>
      <Illustration name="listEmpty" size={IMAGE_SIZE * imageScale} />
      <Text style={styles.text}>{$st('url_error_unauthorized')}</Text>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          {
            text: $st('sign_in_button'),
            testID: signInIds.promptSignIn,
            // Both buttons hand on the same params, so where the user came from is kept whichever
            // page they choose.
            onPress: () => navigate(MainRouterName.SignIn, params),
          },
          {
            text: $st('create_account_button'),
            testID: signInIds.promptSignUp,
            onPress: () => navigate(MainRouterName.SignUp, params),
          },
        ]}
      />
    </View>
  );
}
