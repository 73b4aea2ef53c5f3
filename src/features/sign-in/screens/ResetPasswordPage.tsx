/*
 * Starts the reset of a forgotten password: it checks the typed account and runs a
 * ResetPasswordSession through the shared account session. After a success the user is signed out
 * and led to the account tab, with the sign-in prepared for the same account. A failure is shown
 * at the field, as a toast or, when the result can't be known, as an alert.
 */
import { useEffect, useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { dispatchAccount, TYPE_ACCOUNT_SIGN_OUT } from '@/core/account/accountActions';
import { checkAccountIsCanPress } from '@/core/account/accountChecks';
import { parseErrorTips } from '@/core/account/accountErrors';
import { signedInUserId } from '@/core/account/signedInUser';
import { useAccountData } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { MainTabRouterName } from '@/core/navigation/routes';
import {
  AccountInput,
  AccountPage,
  SubmitButton,
  useAccountField,
  useAccountPageStyles,
  useAccountSession,
  useOpeningAlert,
} from '@/features/verification';
import { ResetPasswordSession } from '@/lib/account/sessions';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { toast } from '@/ui/overlays/toast';
import { screens } from '../lazyScreens';
import { showTab, wayOnOfSignIn } from '../leaveSignIn';
import { prepareSignIn } from '../nextSignIn';
import { signInIds } from '../testIds';

/**
 * Errors with these codes concern the typed account, so their message belongs at the field. The
 * type is loose so that includes accepts a code of any type.
 */
const NO_ACCOUNT: readonly unknown[] = [-1203, -1204, -32003];

export default function ResetPasswordPage() {
  const params = useRouteParams<'ResetPassword'>();
  const styles = useAccountPageStyles();
  const $st = useStr();
  const [email, phone] = useAccountData();
  // An account from the route wins, then the user's own email address, then the phone number if
  // the address is empty.
  const account = useAccountField(params.account ?? (email || phone), params.accountCode);
  const field = useRef<CustomInputHandle>(null);
  const { isRunning, run } = useAccountSession();
  // Loads the page for the new password ahead of time, while the user is still busy with this one.
  useEffect(() => screens.SetPassword.preload(), []);
  useOpeningAlert({
    title: $st('account_reset_password_page_title'),
    content: $st('reset_password_tip'),
    confirmTitle: $st('dw_attention_next'),
  });

  const submit = () => {
    // The keyboard's key calls submit as well, so the button's loading state alone wouldn't
    // prevent a second session.
    if (isRunning) return;
    const name = account.checked();
    // An empty result means that the account didn't pass; the field gets the focus and no session
    // starts.
    if (!name) {
      field.current?.focus();
      return;
    }
    Keyboard.dismiss();
    // Remembers who was signed in at the start, for the comparison in onSuccess.
    const userId = signedInUserId();
    // Belongs to this one run, so a new attempt begins with false again.
    let isPasswordSent = false;
    run({
      account: name,
      action: VerifyCodeAction.forgetPassword,
      begin: (session) => new ResetPasswordSession(session).start(name),
      onNewPassword: () => {
        isPasswordSent = true;
      },
      onSuccess: () => {
        toast($st('reset_password_success'));
        // Somebody else may have signed in meanwhile.
        if (signedInUserId() !== userId) return;
        // Taken before the sign-out and the change of tab, then handed to the prepared sign-in
        // together with the account name.
        const wayOn = wayOnOfSignIn();
        dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
        prepareSignIn({ accountEmail: name, ...wayOn });
        showTab(MainTabRouterName.ACCOUNT);
      },
      onError: (error, { isAway, isUnknown }) => {
        // Both conditions are needed. If the answer is lost before a new password was sent, the
        // password can't have changed, and an ordinary error message will do.
        if (isUnknown && isPasswordSent) {
          tellOutcomeUnknown({ title: $st('reset_password_unknown_title'), text: $st('reset_password_unknown') });
          return;
        }
        const message = parseErrorTips($st, error);
        // When the user is away from this page, a message at its field would go unseen, so it
        // becomes a toast.
        if (!isAway && NO_ACCOUNT.includes(error.code)) account.setError(message);
        else toast(message);
      },
    });
  };

  return (
    <AccountPage title={$st('account_reset_password_page_title')}>
      <View style={styles.form}>
        <AccountInput
          ref={field}
          accountCode={account.code}
          value={account.name}
          error={account.error}
          inputProps={{ returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: submit }}
          onValueChanged={account.change}
        />
      </View>
      <SubmitButton
        text={$st('ga_bind_button_next')}
        testID={signInIds.reset}
        loading={isRunning}
        fakeDisable={!checkAccountIsCanPress(account.code, account.name)}
        onPress={submit}
      />
    </AccountPage>
  );
}
