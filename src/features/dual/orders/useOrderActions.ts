import { firstValueFrom, map, type Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { dualOrderConvertInfo, dualOrderInvestInfo, filledOf, isTrialOrder } from '@/lib/earn/dualFigures';
import { DUAL_REFUSALS, type WireDualOrder } from '@/lib/earn/wireDual';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

/** Occasion on which users may be asked for a rating: they got their own coin back, with interest. */
const PRAISE = 'structured_finance_take_profit';

/** Collects what came back. The profit of a trial is claimed from the offer that paid for it. */
function collectOf(order: WireDualOrder): Observable<boolean> {
  const { activity_id, activity_type } = order.extra ?? {};
  if (!isTrialOrder(order) || !activity_id || !activity_type) return DCMV2.collectProfit(order);
  return DCMV2.endActivity(activity_id, activity_type, order.client_dual_id).pipe(map(() => true));
}

/** Lets the user collect or call off an investment. `reload` then reads what became of it. */
export function useOrderActions(reload: () => void) {
  const $st = useStr();

  /** The profit of a trial is only paid to users whose identity is verified. */
  const askToVerify = async () => {
    const answer = await firstValueFrom(
      NormalAlert({
        title: $st('dual_claim_verify_title'),
        content: $st('dual_claim_verify_text'),
        leftText: $st('button_not_now'),
        rightText: $st('dual_verify'),
      }),
    );
    if (answer === 'right') navigate(MainRouterName.KycResultPage, { autoStart: true });
  };

  /** Sends a change once. Whatever the answer, the list is read again. */
  const change = async (call: Observable<boolean>, texts: { done: string; refused: string }): Promise<boolean> => {
    let isDone = false;
    try {
      isDone = await firstValueFrom(ProgressHud.during(call));
      toast(isDone ? texts.done : texts.refused);
    } catch (failure) {
      const { code } = ErrorGenerate.formatterError(failure);
      if (isOutcomeUnknown(failure)) tellOutcomeUnknown({ text: $st('dual_change_unknown') });
      else if (code === DUAL_REFUSALS.unverified) void askToVerify();
      else toast(code === DUAL_REFUSALS.maintenance ? $st('dual_fm_maintenance_desc') : formatterToString(failure));
    }
    reload();
    return isDone;
  };

  return {
    async collect(order: WireDualOrder): Promise<void> {
      const { count, coin, convert } = dualOrderConvertInfo(order) ?? {};
      const done = $st('dual_collected', { amount: amountText(count, coin, { exact: true }) });
      const isDone = await change(collectOf(order), { done, refused: $st('dual_collect_refused') });
      if (isDone && !convert && !isTrialOrder(order)) getTradeDependencyInstance().queryAppraiseAction(PRAISE);
    },
    async callOff(order: WireDualOrder): Promise<void> {
      const { value, coin } = dualOrderInvestInfo(order);
      const filled = filledOf(order);
      const amount = amountText(new SafeDecimal(value).sub(filled), coin, { exact: true });
      // A part that has opened may stay invested.
      const content = isTrialOrder(order)
        ? $st('dual_call_off_trial')
        : $st(filled.isZero() ? 'dual_call_off_text' : 'dual_call_off_part', { amount });
      const answer = await firstValueFrom(
        NormalAlert({
          title: $st('dual_call_off_title'),
          content,
          leftText: $st('dual_call_off_wait'),
          rightText: $st('dual_call_off'),
        }),
      );
      if (answer !== 'right') return;
      const texts = { done: $st('dual_called_off'), refused: $st('dual_call_off_refused') };
      await change(DCMV2.revocationInvest(order), texts);
    },
  };
}
