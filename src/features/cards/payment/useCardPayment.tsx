import { useEffect } from 'react';
import { BehaviorSubject, firstValueFrom, timer } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { refusalText } from '@/core/wallet/paymentFailures';
import { isOutcomeUnknown, isRequestFailure } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import { isRecord } from '@/lib/common/isRecord';
import { chargeCard } from '@/lib/trade/cards';
import { useCardEncryptor } from '@/platform/cardEncryptor';
import { whenStaying } from '@/platform/leaving';
import { toast, toastError } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { screens } from '../lazyScreens';
import { useCardCheckSheet } from '../useCardCheckSheet';
import { CvvField, isCvv } from './CvvField';
import { cardRateText } from './cardFee';
import { sealOrder } from './charge';
import { followPayment, giveUpWaiting, type StartedPayment } from './followPayment';
import { beginPayment, type CardPayment, notePayment } from './storedPayments';

/** Time after which a page is gone that is being left in a browser that doesn't announce it (ms). */
const PAGE_GONE_AFTER = 1000;

interface Payment extends Omit<StartedPayment, 'charge' | 'payment'> {
  /** US dollars, as a plain number. */
  amount: string;
  /** Fee of the last payment, as a part of its amount, if it is known. */
  feeRate?: string;
}

/** The card service's own words on why it didn't charge. */
const detailOf = (failure: unknown): { mcode?: unknown; fail_detail?: unknown } =>
  isRequestFailure(failure) && isRecord(failure.data) ? failure.data : {};

/**
 * Pays US dollars with a card: names the amount and the card, asks for the CVV, and charges the card once. Also tells
 * the user how the payment ends, even if they have left the page. The screen has to draw `view`, and says by `isChosen`
 * whether a card is chosen.
 */
export function useCardPayment(isChosen: boolean) {
  const $st = useStr();
  const texts = useGlobalConfig(({ errorMap }) => errorMap?.debit_card_failure);
  const { encrypt, view } = useCardEncryptor(isChosen);
  useEffect(() => screens[MainRouterName.AddCashResult].preload(), []);
  const [isBusy, run] = useOneAttempt();
  const openCheckSheet = useCardCheckSheet();

  const ask = async (payment: Payment) => {
    const { account, amount, feeRate } = payment;
    const user = signedInUserId();
    const onGone: StartedPayment['onGone'] = (way) => {
      payment.onGone?.(way);
      // Payments with verified cards take less time, so a user who stops waiting is asked to verify their card.
      if (way === 'hidden' && account.card.verify_status === 'NOT_STARTED') openCheckSheet(account);
    };
    const cvv = new BehaviorSubject('');
    let started: Pick<StartedPayment, 'charge' | 'payment'> | undefined;
    const send = async () => {
      void ReportManager.report('click_uscard_submitorder', {}, [DATA_REPORT_CHANNEL.enumMixpanel]);
      void ReportManager.report(AppReportEventName.deposit_fiat_submit_confirm, { channel: 'debit', amount });
      let begun: CardPayment | undefined;
      try {
        const order = await sealOrder({ card: account.card, amount, cvv: cvv.value }, encrypt);
        begun = await beginPayment({ userId: user, amount, coin: payment.purpose?.coin });
        const charge = await firstValueFrom(chargeCard(order));
        started = { charge, payment: { ...(await notePayment(begun, { id: charge.id })), id: charge.id } };
      } catch (failure) {
        const lost = isOutcomeUnknown(failure) ? begun : undefined;
        // Firefox fails the requests of a page that is being left while the page's code still runs. The payment must
        // keep its coin then: the next start follows it.
        if (lost) await firstValueFrom(timer(PAGE_GONE_AFTER)).then(whenStaying);
        // Somebody else who has signed in since has nothing to do with this payment.
        if (signedInUserId() !== user) return true;
        if (lost) {
          void giveUpWaiting(lost, payment.purpose);
          payment.onGone?.('unknown');
          return true;
        }
        if (begun) void notePayment(begun, { isTold: true });
        const { mcode, fail_detail } = detailOf(failure);
        const reason = mcode === 'TOO_MUCH_ORDERS' ? $st('debit_card_deposit_error_too_many_attempts') : undefined;
        const text = reason ?? refusalText(failure, texts, $st) ?? fail_detail;
        if (text) toast(text);
        else toastError(failure);
        if (!reason && !fail_detail) {
          void ReportManager.report(AppReportEventName.deposit_fiat_result, { channel: 'debit', result: 'fail' });
        }
        return false;
      }
      return true;
    };
    const dollars = amountText(amount, 'USD', { exact: true });
    await confirmMoney(
      (typed) => ({
        title: $st('card_pay_title'),
        leaves: dollars,
        from: $st('card_pay_from', { card: account.name }),
        notes: [
          feeRate ? $st('card_fee_last', { fee: cardRateText(feeRate) }) : $st('card_fee_unknown'),
          $st('card_hold'),
        ],
        children: <CvvField onChange={(text) => cvv.next(text)} />,
        action: $st('card_pay_action'),
        isReady: isCvv(typed),
        send,
      }),
      cvv,
    );
    cvv.next('');
    if (started && signedInUserId() === user) await followPayment({ ...payment, ...started, onGone });
  };
  return { isBusy, view, pay: (payment: Payment) => run(() => ask(payment).catch(toastError)) };
}
