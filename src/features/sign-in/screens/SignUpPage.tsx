/*
 * Starts a sign-up from an email address or phone number, or from a provider's identity. Both ways
 * run through useSignUp and share its isRunning. If the account turns out to exist, the user is
 * led to the sign-in page: after a dialog for a typed name, at once for a provider. The wayOn
 * values from the route go along in both cases, so they aren't lost by the change of page.
 */
import { useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { AccountCode } from '@/core/account/accountChecks';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type WayOn, wayOnOf } from '@/core/navigation/wayOn';
import { AccountForm, AccountPage, SubmitButton, useAccountField, useAccountPageStyles } from '@/features/verification';
import { AccountType } from '@/lib/account/accountVocabulary';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { useAppCenterSheet } from '@/ui/sheets/StackCenterSheet';
import { useProviderSignIn } from '../hooks/useProviderSignIn';
import { useSignUp } from '../hooks/useSignUp';
import { AccountExistsDialog } from '../parts/AccountExistsDialog';
import { InstitutionSignUpEntry } from '../parts/InstitutionSignUpEntry';
import { ProviderButtons } from '../parts/ProviderButtons';
import { SignSwitchButton } from '../parts/SignSwitchButton';
import { signInIds } from '../testIds';

/** Tells the user that the account exists, and offers to sign in with the name that they have typed. */
function useAccountExistsDialog(wayOn: WayOn) {
  const $st = useStr();
  const sheet = useAppCenterSheet();
  // Returns a function that presents the dialog, so the hooks above run during render and the
  // sheet opens later, when useSignUp reports an existing account.
  return (accountEmail: string) =>
    sheet.present(
      <AccountExistsDialog
        title={$st('account_already_exist_title')}
        content={$st('account_already_exists')}
        cancelText={$st('button_cancel')}
        confirmText={$st('transaction_export_goto_sign_in')}
        onCancel={sheet.dismiss}
        onConfirm={() => {
          // The sheet is dismissed before the navigation, so it doesn't stay open above the
          // sign-in page.
          sheet.dismiss();
          navigate(MainRouterName.SignIn, { accountEmail, ...wayOn });
        }}
      />,
    );
}

export default function SignUpPage() {
  const wayOn = wayOnOf(useRouteParams<'SignUp'>());
  const styles = useAccountPageStyles();
  const $st = useStr();
  const account = useAccountField();
  const field = useRef<CustomInputHandle>(null);
  const { isRunning, byName, byIdentity } = useSignUp({
    onRefused: account.setError,
    onAccountExists: useAccountExistsDialog(wayOn),
  });
  const signUpWith = useProviderSignIn({
    from: 'signUp',
    signIn: byIdentity,
    // There is no typed name to pass on here, so the route carries a message, which the sign-in
    // page shows as a toast when it opens.
    onAccountExists: (toastText) => navigate(MainRouterName.SignIn, { toastText, ...wayOn }),
  });

  // The keyboard is dismissed only for a name that passed the check; otherwise the field gets the
  // focus and the keyboard stays useful.
  const submit = () => {
    if (isRunning) return;
    const name = account.checked();
    if (name) {
      Keyboard.dismiss();
      // Two cases only: the EMAIL code gives the email type, and any other code is taken as that
      // of a phone number.
      byName(name, account.code === AccountCode.EMAIL ? AccountType.email : AccountType.phoneNumber);
    } else field.current?.focus();
  };

  return (
    <AccountPage title={$st('sign_up_title')} headerRight={<SignSwitchButton type="signUp" />}>
      <View style={styles.form}>
        <AccountForm
          ref={field}
          field={account}
          isSubmitting={isRunning}
          inputProps={{ returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: submit }}
        />
      </View>
      <SubmitButton text={$st('ga_bind_button_next')} testID={signInIds.signUp} loading={isRunning} onPress={submit} />
      <ProviderButtons type="signUp" disabled={isRunning} onPress={signUpWith} />
      <InstitutionSignUpEntry />
    </AccountPage>
  );
}
