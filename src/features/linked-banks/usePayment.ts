import { firstValueFrom } from 'rxjs';
import { parseCodeErrorTips } from '@/core/account/accountErrors';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate, navigationRef, popTo, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { ErrorGenerate, isNotSent, isOutcomeUnknown } from '@/lib/common/failure';
import { ANSWER_REFUSED } from '@/lib/common/wireRefusals';
import { payFromLinkedBank, refusalOf, type SignedPayment } from '@/lib/trade/api/linkedBankCalls';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { paymentRefusalText } from './failureTexts';

/** Goes back to the form for the amount, which is still filled in. `replaceForm` puts another page in its place. */
const leaveForm = () => navigationRef.dispatch(popTo(MainRouterName.AddCashACH));
function replaceForm(...page: Parameters<typeof replaceBy>): void {
  leaveForm();
  navigationRef.dispatch(replaceBy(...page));
}

export const openDeposits = (): void =>
  navigate(MainRouterName.dwHistory, { screen: 'depositUSDRecord', subScreenActivity: 'depositUSDRecord' });

/**
 * Sends the payment with its code. Answers a text if the user can try again on the same page, with this code or another
 * one. The user is told here of every other result.
 */
export function usePayment(payment: SignedPayment) {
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
      replaceForm(MainRouterName.ACHResult, { type: 'success' });
    } catch (failure) {
      const refusal = refusalOf(failure);
      if (isOutcomeUnknown(failure)) {
        // An empty form keeps the user from paying twice by mistake.
        replaceForm(MainRouterName.AddCashACH);
        tellOutcomeUnknown({
          title: $st('ach_payment_unknown_title'),
          text: $st('ach_payment_unknown'),
          check: { text: $st('ach_payment_check'), open: openDeposits },
        });
        return;
      }
      const told = ErrorGenerate.formatterError(failure);
      if (isNotSent(told) || ANSWER_REFUSED.includes(Number(told.code))) return parseCodeErrorTips($st, told);
      report({ result: 'fail', failed_reason: refusal });
      if (refusal) {
        leaveForm();
        toast(paymentRefusalText(refusal, texts, $st));
      } else replaceForm(MainRouterName.ACHResult, { type: 'fail' });
    }
  };
}
