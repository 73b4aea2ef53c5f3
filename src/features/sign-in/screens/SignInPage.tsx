/*
 * Signs a user in by account and password, or through an identity provider. The account field
 * starts with a name from the route or with the remembered one, and submit checks both fields
 * before it calls byPassword. The provider buttons go through useProviderSignIn, which ends in
 * byIdentity of the same useSignIn, so both ways share isRunning and the handling of refusals.
 * While isRunning is true, submit and the link to the password reset do nothing.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { isPassword } from '@/core/account/accountChecks';
import { accountDataOf, useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import {
  AccountForm,
  AccountPage,
  PageLink,
  PasswordInput,
  SubmitButton,
  useAccountField,
  useAccountPageStyles,
} from '@/features/verification';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { toast } from '@/ui/overlays/toast';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { useProviderSignIn } from '../hooks/useProviderSignIn';
import { useSignIn } from '../hooks/useSignIn';
import { ProviderButtons } from '../parts/ProviderButtons';
import { SignSwitchButton } from '../parts/SignSwitchButton';
import { signInIds } from '../testIds';

const styles = StyleSheet.create({
  row: { marginTop: 16, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});

/** The account that was used here last, if its user wanted it to be remembered. */
function useRememberedAccount(): string {
  // Only the third item of what accountDataOf returns is needed here; the two before it are
  // skipped.
  const { previousAccounts } = useAccountInfo();
  const [, , master] = accountDataOf({ accounts: previousAccounts });
  return master;
}

export default function SignInPage() {
  const { accountEmail, toastText } = useRouteParams<'SignIn'>();
  const pageStyles = useAccountPageStyles();
  const $st = useStr();
  const remembered = useRememberedAccount();
  // A name from the route wins over the remembered one, for example when the sign-up page sends
  // the user here with the name just typed. The fallback applies to null and undefined only.
  const account = useAccountField(accountEmail ?? remembered);
  const [password, setPassword] = useState('');
  const [passwordError, setPasswordError] = useState('');
  // The stored choice is just the starting value. From then on the checkbox owns the state, and
  // its current value goes to useSignIn with each render.
  const [isSavedPrevious, setSavedPrevious] = useState(useAccountInfo().isSavedPrevious ?? false);
  const accountField = useRef<CustomInputHandle>(null);
  const passwordField = useRef<CustomInputHandle>(null);
  const { isRunning, byPassword, byIdentity } = useSignIn({
    isSavedPrevious,
    // Puts the message under the field that was refused and moves the focus there. A field value
    // other than 'account' is treated as the password.
    onRefused: (field, message) => {
      (field === 'account' ? account.setError : setPasswordError)(message);
      (field === 'account' ? accountField : passwordField).current?.focus();
    },
  });
  const signInWith = useProviderSignIn({ from: 'signIn', signIn: byIdentity, onAccountExists: toast });

  // Bound to the text, so redraws caused by typing don't show the toast again.
  useEffect(() => {
    if (toastText) toast(toastText);
  }, [toastText]);

  // Both fields are checked before either gets the focus, so an error of the password shows even
  // when the account is wrong as well. The focus goes to the account first, since it stands higher
  // on the page.
  const submit = () => {
    if (isRunning) return;
    const name = account.checked();
    const typed = password.trim();
    const isComplete = isPassword(typed);
    setPasswordError(isComplete ? '' : $st('invalid_password_toast_1'));
    if (!name) accountField.current?.focus();
    else if (!isComplete) passwordField.current?.focus();
    else {
      Keyboard.dismiss();
      byPassword(name, typed);
    }
  };

  return (
    <AccountPage title={$st('sign_in_title')} headerRight={<SignSwitchButton type="signIn" />}>
      <View style={pageStyles.form}>
        <AccountForm
          ref={accountField}
          field={account}
          isSubmitting={isRunning}
          inputProps={{
            returnKeyType: 'next',
            submitBehavior: 'submit',
            onSubmitEditing: () => passwordField.current?.focus(),
          }}
        />
        <PasswordInput
          ref={passwordField}
          value={password}
          error={passwordError}
          placeholder={$st('account_set_password_placeholder')}
          inputProps={{ returnKeyType: 'go', submitBehavior: 'submit', onSubmitEditing: submit }}
          onValueChange={(text) => {
            // Typing clears the message, which belonged to the earlier text.
            setPassword(text);
            setPasswordError('');
          }}
        />
      </View>
      <View style={styles.row}>
        <Checkbox
          checked={isSavedPrevious}
          text={$st('remember_account')}
          testID={signInIds.remember}
          textStyle={pageStyles.quiet}
          onChange={setSavedPrevious}
        />
        <PageLink
          text={$st('forgot_password')}
          testID={signInIds.forgot}
          onPress={() => {
            // Hands over what the account field holds, unchecked, so the user needn't type it
            // again on the next page.
            if (!isRunning)
              navigate(MainRouterName.ResetPassword, { account: account.name, accountCode: account.code });
          }}
        />
      </View>
      <SubmitButton text={$st('sign_in_button')} testID={signInIds.submit} loading={isRunning} onPress={submit} />
      <ProviderButtons type="signIn" disabled={isRunning} onPress={signInWith} />
    </AccountPage>
  );
}
