import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { MaskedAccount } from '@/lib/account/steps';
import { codesOf } from '../codes/askedCodes';
import { CodeForm } from '../codes/CodeForm';
import { EditVerifyCodeItem } from '../codes/SentCodeField';
import { useCodeStep } from '../codes/useCodeStep';
import { AccountPage } from '../parts/AccountPage';
import { SubmitButton } from '../parts/SubmitButton';
import { useAccountPageStyles } from '../parts/useAccountPageStyles';
import { verificationIds } from '../testIds';

/** Asks for all codes of a transaction together. It sends them itself, each for this transaction alone. */
export default function MultiVerifyCodesPage() {
  const params = useRouteParams<'MultiVerifyCodesPage'>();
  const { action = '', txnId, verifyTypes = [], maskAccounts = [] } = params;
  const styles = useAccountPageStyles();
  const $st = useStr();
  const kinds = codesOf(verifyTypes);
  const { typed, isChecking, confirm } = useCodeStep(params, kinds);
  const maskedName = (type: MaskedAccount['account_type']) =>
    maskAccounts.find(({ account_type }) => account_type === type)?.account_value;
  const submit = () => {
    if (typed.areSent) confirm();
  };

  return (
    <AccountPage title={$st('withdraw_verify_title')}>
      <View style={styles.form}>
        <CodeForm
          kinds={kinds}
          typed={typed}
          action={action}
          addresses={{ phone: maskedName('phone_number'), email: maskedName('email') }}
          renderSent={(props) => <EditVerifyCodeItem {...props} autoSend txnId={txnId} />}
          onSubmit={submit}
        />
      </View>
      <SubmitButton
        text={$st('trade_enter')}
        testID={verificationIds.confirmCodes}
        loading={isChecking}
        fakeDisable={!typed.isFilled || !typed.areSent}
        onPress={submit}
      />
    </AccountPage>
  );
}
