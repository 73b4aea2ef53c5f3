import { StackActions } from '@react-navigation/native';
import { firstValueFrom } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { navigationRef } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { isOutcomeUnknown, isRequestFailure } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import { addCard, type NewCard } from '@/lib/trade/cards';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { openCardCheck } from '../verification';
import { firstStateOf } from './followNewCard';

/**
 * Goes back to the page with the cards, which shows the new one. The page with the cards lies below the form, unless
 * the user came from elsewhere.
 */
function backToCards(cardId?: string): void {
  const isAtForm = navigationRef.getCurrentRoute()?.name === MainRouterName.CreateDebitAccountForm;
  if (!isAtForm) return;
  navigationRef.dispatch(StackActions.popTo(MainRouterName.AddCashDebitCard, { cardId }, { merge: true }));
}

/** Finds the processor's message in an error text, which can end with the processor's answer as JSON. */
function innerMessage(message: string): string {
  if (!message.endsWith('}')) return message;
  try {
    return JSON.parse(message.slice(message.indexOf('{'))).message || message;
  } catch {
    return message;
  }
}

const codeOf = (failure: unknown): string => {
  const data = isRequestFailure(failure) ? failure.data : undefined;
  return isRecord(data) && typeof data.mcode === 'string' ? data.mcode : '';
};

const report = (result: 'success' | 'failed', failed_reason?: string) =>
  void ReportManager.report(AppReportEventName.deposit_fiat_bind_card_result, {
    channel: 'debit',
    result,
    failed_reason,
  });

/** Adds a card, waits a moment for its review, and opens the page that shows the card's state. */
export function useSaveCard(): (card: NewCard) => Promise<void> {
  const $st = useStr();
  const texts = useGlobalConfig(({ errorMap }) => errorMap?.debit_card_failure);

  const explain = (failure: unknown) => {
    const code = codeOf(failure);
    const message = isRequestFailure(failure) ? innerMessage(failure.message) : '';
    const text = texts ? (texts[code] ?? texts.DEFAULT)?.replaceAll('{message}', message) : message;
    report('failed', code);
    SingleAlert({
      title: $st('card_add_failed_title'),
      content: text || $st('card_add_failed'),
      enterText: $st('button_ok'),
    }).subscribe();
  };

  return async (card) => {
    void ReportManager.report(AppReportEventName.deposit_fiat_bind_card, { channel: 'debit' });
    ProgressHud.showWithStatus($st('card_adding'));
    const user = signedInUserId();
    try {
      const { id, verify_required } = await firstValueFrom(addCard(card));
      // The card has been added, even if the request for its state fails.
      const state = verify_required ? await firstStateOf(id) : 'PENDING';
      if (signedInUserId() !== user) return;
      report('success');
      backToCards(id);
      if (state === 'VERIFY_REQUIRED') openCardCheck(id);
    } catch (failure) {
      if (signedInUserId() !== user) return;
      if (isOutcomeUnknown(failure)) {
        backToCards();
        tellOutcomeUnknown({ title: $st('card_add_unknown_title'), text: $st('card_add_unknown') });
      } else explain(failure);
    } finally {
      ProgressHud.dismiss();
    }
  };
}
