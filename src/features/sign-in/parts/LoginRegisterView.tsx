/*
 * Shows a bottom sheet that offers sign-in, sign-up and, where a handler is given, a way to
 * decline. The hook is the entry: it hands its caller the signed-in state and a function that
 * presents the view with handlers bound to the caller's navigation. A press on either account
 * button closes the sheets before it opens the page.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { signInIds } from '../testIds';

/**
 * A constant, so the sheet doesn't grow with a long subtitle or with the third button; both have
 * to fit in it.
 */
const HEIGHT = 400;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24 },
    subTitle: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    buttons: { marginTop: 34, gap: 16 },
    outlined: { borderWidth: 1, borderColor: theme.zorvik, backgroundColor: 'transparent' },
    outlinedText: { color: theme.zorvik },
  });

interface Props {
  onLoginPress: () => void;
  onRegisterPress: () => void;
  /**
   * Without this handler the third button isn't drawn.
   */
  onCancelPress?: () => void;
  /**
   * Only undefined leaves the line out; an empty string still takes up its height.
   */
  subTitle?: string;
}

/** Asks a signed-out user to sign in or to create an account, for something that needs one. */
export function LoginRegisterView({ onLoginPress, onRegisterPress, onCancelPress, subTitle }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Shared by the second and third button, so that the filled sign-in button stands out as the
  // main choice.
  const outlined = { style: styles.outlined, textStyle: styles.outlinedText };
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('login_register_sheet_title')} />
      {subTitle !== undefined && <Text style={styles.subTitle}>{subTitle}</Text>}
      <View style={styles.buttons}>
        <PButton
          block
          type="primary"
          text={$st('sign_in_button')}
          testID={signInIds.promptSignIn}
          onPress={onLoginPress}
        />
        <PButton
          block
          text={$st('sign_up_button')}
          testID={signInIds.promptSignUp}
          {...outlined}
          onPress={onRegisterPress}
        />
        {onCancelPress && <PButton block text={$st('grid_dialog_button_no')} {...outlined} onPress={onCancelPress} />}
      </View>
    </View>
  );
}

interface Navigation {
  navigate: (route: string, params?: object) => void;
}

/** Answers whether the user is signed in, and a function that asks them to sign in or to create an account. */
export function useLoginRegisterSheet(navigation: Navigation, route: { name: string }, subTitle?: string) {
  const { userId } = useAccountInfo();
  const { present, dismissAll } = useAppSheet();
  // Takes the page now and returns the press handler. The sheets go first, as they would otherwise
  // stay over the new page. That page gets the name of the caller's route as its "from".
  const goTo = (page: 'SignIn' | 'SignUp') => () => {
    dismissAll();
    navigation.navigate(page, { from: route.name });
  };
  const open = () =>
    present(
      StackBottomSheetType.custom,
      <LoginRegisterView
        subTitle={subTitle}
        onLoginPress={goTo('SignIn')}
        onRegisterPress={goTo('SignUp')}
        onCancelPress={dismissAll}
      />,
      [HEIGHT],
    );
  // The flag belongs to this render, and the function doesn't look at it: a caller has to test it
  // before it opens the sheet.
  return [Boolean(userId), open] as const;
}
