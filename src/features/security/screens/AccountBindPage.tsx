/*
 * Shows one of two views for the kind of account in the route: a form that adds a name of that
 * kind, or the bound name with a way to remove it. The list from useFreshNames decides which. In
 * the form, useAccountField holds the text and its error, submit checks the text and gives it to
 * bind, and a refusal comes back as the error of the field. Removal starts in AccountBindSuccess,
 * which calls unbind after the user has confirmed.
 */
import { useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { checkAccountIsCanPress } from '@/core/account/accountChecks';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import {
  AccountInput,
  AccountPage,
  SubmitButton,
  useAccountField,
  useAccountPageStyles,
} from '@/features/verification';
import { AccountType } from '@/lib/account/accountVocabulary';
import { OtpState } from '@/lib/account/verifyVocabulary';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useBindAccount } from '../hooks/useBindAccount';
import { useFreshNames } from '../hooks/useFreshNames';
import { useFreshOtpState } from '../hooks/useFreshOtpState';
import { AccountBindSuccess } from '../parts/AccountBindSuccess';
import { securityIds } from '../testIds';

/** Page that adds a phone number or an email address, or removes it. */
export default function AccountBindPage() {
  // Without a bindType, the page is about an email address.
  const { bindType: type = AccountType.email } = useRouteParams<'AccountBind'>();
  const styles = useAccountPageStyles();
  const $st = useStr();
  const { otpState } = useAccountInfo();
  const names = useFreshNames();
  // Empty while the names are unknown too, so an empty list alone doesn't mean that nothing is
  // bound.
  const accounts = names.data ?? [];
  const name = useAccountField('', type);
  const field = useRef<CustomInputHandle>(null);
  const { isRunning, bind, unbind } = useBindAccount({ type, onRefused: name.setError });
  const isEmail = type === AccountType.email;
  const bound = accounts.find((each) => each.account_type === type);
  // Called to have the state read again when the page comes to the front. Its result isn't used:
  // otpBound below follows the account info.
  useFreshOtpState();

  const submit = () => {
    // The keyboard's next key calls submit as well, so the loading state of the button wouldn't be
    // enough to prevent a second request.
    if (isRunning) return;
    // If the text doesn't pass, nothing is sent and the keyboard stays: the focus goes back to the
    // field for a correction.
    const account = name.checked();
    if (account) {
      Keyboard.dismiss();
      bind(account);
    } else field.current?.focus();
  };

  // The form appears only once the names are known and none is of this kind. Until then Loaded
  // gets undefined data along with the rest of names, which keeps the form from being offered for
  // something that may already be bound.
  if (!names.data || bound) {
    return (
      <AccountPage title={$st(isEmail ? 'account_email_factorAuth' : 'account_phone_factorAuth')}>
        <Loaded of={{ ...names, data: bound }} height={320}>
          {({ account }) => (
            <AccountBindSuccess
              successTip={$st('account_bound_tip', { account })}
              accountType={type}
              accountCount={accounts.length}
              otpBound={otpState === OtpState.BOUND}
              isBusy={isRunning}
              unbindConfirm={() => unbind(account)}
            />
          )}
        </Loaded>
      </AccountPage>
    );
  }
  return (
    <AccountPage title={$st(isEmail ? 'account_bind_email_title' : 'account_bind_phone_title')}>
      <View style={styles.form}>
        <Text style={styles.textContent}>{$st(isEmail ? 'account_bind_email_desc' : 'account_bind_phone_desc')}</Text>
        <AccountInput
          ref={field}
          accountCode={type}
          value={name.name}
          error={name.error}
          inputProps={{ returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: submit }}
          onValueChanged={name.change}
        />
      </View>
      <SubmitButton
        text={$st('ga_bind_button_next')}
        testID={securityIds.bindAccount}
        loading={isRunning}
        fakeDisable={!checkAccountIsCanPress(type, name.name)}
        onPress={submit}
      />
    </AccountPage>
  );
}
