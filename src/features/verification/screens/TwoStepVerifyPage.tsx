/*
 * Lets the user answer a step with codes, either of all kinds that it asks for or of one way out
 * of several. The chosen way sets which fields `CodesPage` shows. `useCodeStep` starts from the
 * ids that came with the step, and `submit` has it confirm what is typed.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { VerifyCodeAction, VerifyType } from '@/lib/account/verifyVocabulary';
import { RadioList } from '@/ui/choices/RadioList';
import { codesOf } from '../codes/askedCodes';
import { CodesPage } from '../codes/CodesPage';
import { CodeVerifyItem } from '../codes/SentCodeField';
import { useCodeStep } from '../codes/useCodeStep';

const ALTERNATIVES = {
  [VerifyType.sms_code]: 'verify_by_sms',
  [VerifyType.email_code]: 'verify_by_email',
  [VerifyType.verify_otp]: 'verify_by_authenticator',
  [VerifyType.sms_email_code]: 'verify_by_sms_and_email',
} as const;

const isAlternative = (type: string): type is keyof typeof ALTERNATIVES => type in ALTERNATIVES;

/** Page that asks for the codes of a step of an account session. */
export default function TwoStepVerifyPage() {
  const params = useRouteParams<'TwoStepVerify'>();
  const { action = '', verifyTypes = [], optionalFlag = false } = params;
  const $st = useStr();
  // Stays empty if the step needs all its kinds. Kinds without a text in `ALTERNATIVES` can't be
  // offered and drop out.
  const alternatives = optionalFlag ? verifyTypes.filter(isAlternative) : [];
  // Undefined if there are no alternatives, which the next line relies on.
  const [chosen, setChosen] = useState(alternatives[0]);
  // With the ways `verify_otp` and `sms_email_code`, the page opens with the authenticator's field
  // alone; choosing the second gives two fields. Without a choice, all of `verifyTypes` are asked
  // for.
  const kinds = codesOf(chosen ? [chosen] : verifyTypes);
  const { typed, isChecking, confirm } = useCodeStep(params, kinds, params.codeIds);

  const submit = () => {
    // `confirm` stands first, so it runs for any action, and nothing is reported if it returns
    // false.
    if (confirm() && action === VerifyCodeAction.reset_otp) {
      ReportUtils.reportUnbindGoogle2FA('user_unbind_2fa_verify', { value: '1' });
    }
  };

  return (
    <CodesPage
      title={$st(action === VerifyCodeAction.register ? 'verify_new_account_title' : 'verify_user_title')}
      kinds={kinds}
      typed={typed}
      action={action}
      addresses={params}
      account={params.account}
      renderSent={(props) => <CodeVerifyItem {...props} tokenData={params.tokenData} beginAnew={params.beginAnew} />}
      onSubmit={submit}
      isChecking={isChecking}
    >
      {alternatives.length > 1 && (
        <RadioList
          items={alternatives.map((key) => ({ key, name: $st(ALTERNATIVES[key]) }))}
          defaultKey={chosen}
          onChange={setChosen}
        />
      )}
    </CodesPage>
  );
}
