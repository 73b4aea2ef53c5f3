/*
 * Finishes a first sign-in with Apple or Google: it shows the identity's address, takes an
 * optional referral code and registers the account with the token from the route. A submit stores
 * the code, registers, completes the sign-up and then leaves the sign-in pages, in that order. An
 * error on the way ends in a toast and keeps the user here. Reports go out on entry, on submit and
 * for the outcome of the registration.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { parseErrorTips } from '@/core/account/accountErrors';
import { ThirdType } from '@/core/account/accountInfo';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { wayOnOf } from '@/core/navigation/wayOn';
import { keepReferralCode } from '@/core/referral/localReferralCode';
import { AccountPage, SubmitButton, useAccountPageStyles } from '@/features/verification';
import { ErrorGenerate } from '@/lib/common/failure';
import { FormField } from '@/ui/inputs/FormField';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { accountRegister } from '../api';
import { completeSignUp } from '../completeSignIn';
import { leaveSignIn } from '../leaveSignIn';
import { LabeledValueBox } from '../parts/LabeledValueBox';
import { ServiceTipView } from '../parts/ServiceTipView';
import { report } from '../report';
import { SignAttempt, secondsSince } from '../signAttempt';
import { signInIds } from '../testIds';

/** Names of the reports. They differ by provider and, mostly, by the page from which the user came. */
function eventsOf(type: ThirdType, from: 'signIn' | 'signUp') {
  const page = from === 'signIn' ? 'account_login' : 'account_register';
  // Google's enter and submit events ignore the page. From the sign-in, Apple gives
  // account_login_apple_create_new_enter, but Google gives
  // account_register_google_create_new_enter. The success and failure names use page and provider
  // for both.
  const start = type === ThirdType.apple ? (`${page}_apple` as const) : 'account_register_google';
  return {
    enter: `${start}_create_new_enter`,
    submit: `${start}_create_new_submit`,
    success: `${page}_${type}_create_new_submit_success`,
    failure: `${page}_${type}_create_new_submit_failed`,
  } as const;
}

/** Makes an account for an Apple or Google identity that has none yet. */
export default function CreateNewAccountPage() {
  const params = useRouteParams<'CreateNewAccountWithGmail'>();
  // The route may arrive without parameters, so each has a fallback.
  const { mail = '', token = '', from = 'signIn', start = 0, type = ThirdType.google } = params;
  const styles = useAccountPageStyles();
  const $st = useStr();
  const [referralCode, setReferralCode] = useState('');
  const [isLoading, setLoading] = useState(false);
  const events = eventsOf(type, from);

  // The ref keeps the function of the first render, so the entry is reported on mount with the
  // parameters of that time, and later renders don't repeat it.
  const entered = useRef(() => report(events.enter, { t_spent: secondsSince(start) }));
  useEffect(() => entered.current(), []);

  // Reports a refused registration and throws the error on, so that submit can show it. Errors
  // from the later steps don't pass through here and aren't counted as failed registrations.
  const register = async () => {
    try {
      return await accountRegister(token);
    } catch (error) {
      const { code, message } = ErrorGenerate.formatterError(error);
      report(events.failure, { error_code: code, error_msg: message });
      throw error;
    }
  };
  const submit = async () => {
    // The keyboard's done key calls submit too, past the button and its loading state, so a second
    // registration has to be stopped here.
    if (isLoading) return;
    Keyboard.dismiss();
    // The trimmed code is the one used from here on: " AB1 " is stored, reported and passed on as
    // "AB1".
    const referral = referralCode.trim();
    keepReferralCode(referral);
    report(events.submit, { referral_code: referral });
    setLoading(true);
    try {
      const result = await register();
      report(events.success);
      // Built once, as completing the sign-up and leaving the pages need the same referral code
      // and way on.
      const choice = { referralCode: referral, ...wayOnOf(params), translate: $st };
      await completeSignUp(result, new SignAttempt(type, start), {
        successEvent: 'login_with_temp_token_success',
        ...choice,
      });
      // Reached only after completeSignUp has finished; if that throws, the user stays on the page
      // and sees the toast.
      leaveSignIn(choice);
    } catch (error) {
      toast(parseErrorTips($st, error));
    }
    // Runs after success and failure alike, because the catch above doesn't throw again. After a
    // failure this lets the user try again.
    setLoading(false);
  };

  return (
    <AccountPage title={$st('sign_up_title')}>
      <View style={styles.form}>
        {from === 'signIn' && (
          <Text style={[styles.textContent, { textAlign: 'center' }]}>{$st('google_new_account_signin_title')}</Text>
        )}
        <LabeledValueBox title={$st('account')} text={mail} />
        <FormField
          label={$st('referral_code_place_holder')}
          value={referralCode}
          onTextChanged={setReferralCode}
          inputProps={{
            testID: signInIds.referral,
            autoCorrect: false,
            autoCapitalize: 'none',
            autoComplete: 'off',
            returnKeyType: 'done',
            onSubmitEditing: () => void submit(),
          }}
        />
      </View>
      <SubmitButton
        text={$st('ga_bind_button_next')}
        testID={signInIds.createAccount}
        loading={isLoading}
        onPress={() => void submit()}
      />
      <ServiceTipView callback={() => navigate(MainRouterName.AppAbout)} />
    </AccountPage>
  );
}
