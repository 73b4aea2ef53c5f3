/*
 * Turns the kinds of proof that a transaction asks for into code fields, and gives the typed codes
 * to the step as one answer through `useCodeStep`, with `autoSend` sparing the user a press for
 * each code.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { codesOf } from '../codes/askedCodes';
import { CodesPage } from '../codes/CodesPage';
import { EditVerifyCodeItem } from '../codes/SentCodeField';
import { useCodeStep } from '../codes/useCodeStep';

/**
 * Page that asks for all codes of a transaction together. It sends the codes itself, each for this transaction only.
 */
export default function MultiVerifyCodesPage() {
  const params = useRouteParams<'MultiVerifyCodesPage'>();
  const { action = '', txnId, verifyTypes = [] } = params;
  const $st = useStr();
  const kinds = codesOf(verifyTypes);
  const { typed, isChecking, confirm } = useCodeStep(params, kinds);
  const submit = () => {
    // Holds for any way to submit, not just the button: a code typed before its sending has
    // succeeded has no id to go with it.
    if (typed.areSent) confirm();
  };

  return (
    <CodesPage
      title={$st('withdraw_verify_title')}
      kinds={kinds}
      typed={typed}
      action={action}
      addresses={params}
      renderSent={(props) => <EditVerifyCodeItem {...props} autoSend txnId={txnId} />}
      onSubmit={submit}
      isReady={typed.isFilled && typed.areSent}
      isChecking={isChecking}
    />
  );
}
