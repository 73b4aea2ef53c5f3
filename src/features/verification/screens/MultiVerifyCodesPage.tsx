import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { MaskedAccount } from '@/lib/account/steps';
import { codesOf } from '../codes/askedCodes';
import { CodesPage } from '../codes/CodesPage';
import { EditVerifyCodeItem } from '../codes/SentCodeField';
import { useCodeStep } from '../codes/useCodeStep';

/**
 * Page that asks for all codes of a transaction together. It sends the codes itself, each for this transaction only.
 */
export default function MultiVerifyCodesPage() {
  const params = useRouteParams<'MultiVerifyCodesPage'>();
  const { action = '', txnId, verifyTypes = [], maskAccounts = [] } = params;
  const $st = useStr();
  const kinds = codesOf(verifyTypes);
  const { typed, isChecking, confirm } = useCodeStep(params, kinds);
  const maskedName = (type: MaskedAccount['account_type']) =>
    maskAccounts.find(({ account_type }) => account_type === type)?.account_value;
  const submit = () => {
    if (typed.areSent) confirm();
  };

  return (
    <CodesPage
      title={$st('withdraw_verify_title')}
      kinds={kinds}
      typed={typed}
      action={action}
      addresses={{ phone: maskedName('phone_number'), email: maskedName('email') }}
      renderSent={(props) => <EditVerifyCodeItem {...props} autoSend txnId={txnId} />}
      onSubmit={submit}
      isReady={typed.isFilled && typed.areSent}
      isChecking={isChecking}
    />
  );
}
