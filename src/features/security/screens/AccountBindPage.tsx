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
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { useBindAccount } from '../hooks/useBindAccount';
import { useFreshOtpState } from '../hooks/useFreshOtpState';
import { AccountBindSuccess } from '../parts/AccountBindSuccess';
import { securityIds } from '../testIds';

/** Binds a phone number or an e-mail address, or lets it go. */
export default function AccountBindPage() {
  const { bindType: type = AccountType.email } = useRouteParams<'AccountBind'>();
  const styles = useAccountPageStyles();
  const $st = useStr();
  const { accounts = [], otpState } = useAccountInfo();
  const name = useAccountField('', type);
  const field = useRef<CustomInputHandle>(null);
  const { isRunning, bind, unbind } = useBindAccount({ type, onRefused: name.setError });
  const isEmail = type === AccountType.email;
  const bound = accounts.find((each) => each.account_type === type);
  useFreshOtpState();

  const submit = () => {
    if (isRunning) return;
    const account = name.checked();
    if (account) {
      Keyboard.dismiss();
      bind(account);
    } else field.current?.focus();
  };

  if (accounts.length === 0 || bound) {
    return (
      <AccountPage title={$st(isEmail ? 'account_email_factorAuth' : 'account_phone_factorAuth')}>
        {bound ? (
          <AccountBindSuccess
            successTip={$st('account_bound_tip', { account: bound.account })}
            accountType={type}
            accountCount={accounts.length}
            otpBound={otpState === OtpState.BOUND}
            isBusy={isRunning}
            unbindConfirm={() => unbind(bound.account)}
          />
        ) : (
          <LoadingView style={{ marginTop: 110 }} />
        )}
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
