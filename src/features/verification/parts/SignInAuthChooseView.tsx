/*
 * Lists up to three ways to confirm a sign-in, in a fixed order, and shows a button for each one
 * that the caller offers. A press closes the sheets and then hands the choice back through a
 * callback. The authenticator and SMS choices share one callback that receives a type, while
 * biometrics has its own without arguments.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { VerifyType } from '@/lib/account/verifyVocabulary';
import { PButton } from '@/ui/buttons/PButton';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { verificationIds } from '../testIds';

const styles = StyleSheet.create({
  body: { paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset, gap: 16 },
  choice: { minHeight: 50, justifyContent: 'flex-start', paddingHorizontal: 20 },
  close: { alignSelf: 'center' },
});

/**
 * The flags decide what is shown and the callbacks what happens. They aren't tied together: a way
 * that is offered without its callback still closes the sheet, but nothing follows.
 */
interface Props {
  googleAuth?: boolean;
  smsAuth?: boolean;
  biometricsAuth?: boolean;
  onSetVerifyType?: (type: VerifyType) => void;
  biometricsAuthFunc?: () => void;
}

/**
 * Content of a sheet in which the user chooses how to confirm a sign-in. The page that opens it has to run the choice.
 */
export function SignInAuthChooseView(props: Props) {
  const $st = useStr();
  const { dismissAll } = useAppSheet();
  const feature = $st(AppConstants.isIos ? 'biometrics_faceid' : 'biometrics_fingerprint');
  // Returns a handler for the given type instead of calling back at once, so that it can wait in
  // the list for a press.
  const choose = (type: VerifyType) => () => props.onSetVerifyType?.(type);
  const choices = [
    {
      key: 'otp',
      text: $st('verify_by_authenticator'),
      isOffered: props.googleAuth,
      run: choose(VerifyType.verify_otp),
    },
    { key: 'sms', text: $st('verify_by_phone'), isOffered: props.smsAuth, run: choose(VerifyType.sms_code) },
    {
      key: 'biometrics',
      text: $st('biometrics_auth_title', { feature }),
      isOffered: props.biometricsAuth,
      run: () => props.biometricsAuthFunc?.(),
    },
  ];
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('biometrics_auth_choose')} />
      {choices.map(
        ({ key, text, isOffered, run }) =>
          isOffered && (
            <PButton
              key={key}
              block
              text={text}
              testID={verificationIds.factor(key)}
              style={styles.choice}
              onPress={() => {
                // The sheets go first. If the choice ran before this, a sheet that it opened could
                // be dismissed along with this one.
                dismissAll();
                run();
              }}
            />
          ),
      )}
      <PButton type="close" style={styles.close} onPress={dismissAll} />
    </View>
  );
}
