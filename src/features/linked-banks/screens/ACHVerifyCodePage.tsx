import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { firstValueFrom, map } from 'rxjs';
import { isVerifyCode } from '@/core/account/accountChecks';
import { parseErrorTips } from '@/core/account/accountErrors';
import { useAccountData } from '@/core/account/useAccount';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate, navigationRef, popTo, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { AccountPage, SentCodeField, SubmitButton, useAccountPageStyles } from '@/features/verification';
import { VerifyType } from '@/lib/account/verifyVocabulary';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { payFromLinkedBank, refusalOf, type SignedPayment } from '@/lib/trade/api/linkedBankCalls';
import { ACH_DEPOSIT_USAGE } from '@/lib/trade/wireLinkedBanks';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { paymentRefusalText } from '../failureTexts';
import type { PaymentResult } from '../routes';
import { exactDollars } from '../signPayment';
import { linkedBankIds } from '../testIds';

/** The code is wrong, or too old: another one may be right. */
const CODE_REFUSED: readonly unknown[] = [-4209, -4210, -109_903];

/** The form has done its work: nobody comes back to it, and the next payment begins with an empty one. */
const leaveForm = () => navigationRef.dispatch(popTo(MainRouterName.AddCashACH));

function openResult(result: PaymentResult): void {
  leaveForm();
  navigationRef.dispatch(replaceBy(MainRouterName.ACHResult, result));
}

const openDeposits = (): void =>
  navigate(MainRouterName.dwHistory, { screen: 'depositUSDRecord', subScreenActivity: 'depositUSDRecord' });

/** Sends the payment with its code. Answers what is wrong with the code; everything else is told here. */
function usePayment(payment: SignedPayment) {
  const $st = useStr();
  const texts = useGlobalConfig(({ errorMap }) => errorMap?.ach?.depSubFailReason);
  const { amount } = payment;
  const report = (result: object) =>
    void ReportManager.report(AppReportEventName.deposit_fiat_result, { channel: 'ach', amount, ...result });

  return async (code: string, codeId: string): Promise<string | undefined> => {
    void ReportManager.report(AppReportEventName.deposit_fiat_submit_confirm, { channel: 'ach', amount });
    try {
      await firstValueFrom(ProgressHud.during(payFromLinkedBank(payment, { email_code: code, email_code_id: codeId })));
      report({ result: 'success' });
      openResult({ type: 'success' });
    } catch (failure) {
      const refusal = refusalOf(failure);
      if (isOutcomeUnknown(failure)) {
        leaveForm();
        tellOutcomeUnknown({
          title: $st('ach_payment_unknown_title'),
          text: $st('ach_payment_unknown'),
          check: { text: $st('ach_payment_check'), open: openDeposits },
        });
        return;
      }
      if (CODE_REFUSED.includes(ErrorGenerate.formatterError(failure).code)) return parseErrorTips($st, failure);
      report({ result: 'fail', failed_reason: refusal });
      if (refusal) {
        leaveForm();
        toast(paymentRefusalText(refusal, texts, $st));
      } else openResult({ type: 'fail' });
    }
  };
}

function CodeForm({ payment }: { payment: SignedPayment }) {
  const $st = useStr();
  const styles = useAccountPageStyles();
  const lang = useLocale();
  const [email] = useAccountData();
  const [code, setCode] = useState('');
  const [codeId, setCodeId] = useState('');
  const [problem, setProblem] = useState<string>();
  const [isBusy, run] = useOneAttempt();
  const pay = usePayment(payment);

  const submit = async () => {
    if (!isVerifyCode(code) || !codeId) {
      setProblem($st('invalid_verification_code_toast'));
      return;
    }
    Keyboard.dismiss();
    setProblem(await pay(code, codeId));
  };
  return (
    <>
      <View style={styles.form}>
        <Text style={styles.textContent}>{$st('ach_code_text', { email })}</Text>
        <SentCodeField
          autoSend
          verifyType={VerifyType.email_code}
          value={code}
          error={problem}
          setValue={(next) => {
            setCode(next);
            setProblem(undefined);
          }}
          send={(channel) => sendVerifyCode(ACH_DEPOSIT_USAGE, [channel], lang).pipe(map(({ data }) => data))}
          changeCodeId={setCodeId}
          inputProps={{ returnKeyType: 'done', onSubmitEditing: () => run(submit) }}
        />
      </View>
      <SubmitButton
        text={$st('ach_code_action', { amount: exactDollars(payment.amount) })}
        testID={linkedBankIds.pay}
        loading={isBusy}
        onPress={() => run(submit)}
      />
    </>
  );
}

/** Confirms a payment from a linked account by a code that comes by e-mail, and makes it. */
export default function ACHVerifyCodePage() {
  const $st = useStr();
  const { payment } = useRouteParams<'AddCashACHVerifyCode'>();
  return (
    <AccountPage title={$st('ach_code_title')}>
      {payment ? <CodeForm payment={payment} /> : <LeaveButton />}
    </AccountPage>
  );
}
