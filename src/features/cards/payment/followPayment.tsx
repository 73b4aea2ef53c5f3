import { BehaviorSubject, from, map, of, switchMap } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate, navigationRef, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import type { CardCharge } from '@/lib/trade/cards';
import { whenStaying } from '@/platform/leaving';
import { openURL } from '@/platform/openURL';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PANEL_LEAVE_TIME } from '@/ui/overlays/CenterPanel';
import { Level, showLayer } from '@/ui/overlays/RootLayer';
import { toast } from '@/ui/overlays/toast';
import type { CardAccount } from '../cardAccount';
import { type ChargeEnd, type ChargeProgress, followCharge, reportEnd } from './charge';
import { followHiddenPayment } from './hiddenPayments';
import { ProcessingDialog } from './ProcessingDialog';
import type { CardPurpose, NamedPayment } from './purpose';
import { receiptOf } from './receipt';
import { type CardPayment, giveUpCoin, notePayment } from './storedPayments';
import { whenInFront } from './tellPayment';

/** Time before the bank's page opens (ms): the user first reads that their bank will ask them. */
const BEFORE_BANK_PAGE = 1500;

export interface StartedPayment {
  account: CardAccount;
  payment: NamedPayment;
  charge: CardCharge;
  purpose?: CardPurpose;
  successButton?: string;
  /** Called when the dollars have left the card, or may have. The form that sent them is emptied then. */
  onGone?: (way: 'paid' | 'unknown' | 'hidden') => void;
}

/** Opens the history of deposits by card. */
export const openCardDeposits = (): void =>
  navigate(MainRouterName.dwHistory, {
    screen: 'depositUSDRecord',
    subScreenActivity: 'depositUSDRecord',
    defaultChannel: 0,
  });

/**
 * Tells the user that nobody knows yet whether a payment went through. Its dollars no longer buy a coin, unless another
 * tab has registered the purchase already. The user is told when the payment arrives.
 */
export async function giveUpWaiting(payment: CardPayment, purpose?: CardPurpose): Promise<void> {
  const left = await giveUpCoin(payment);
  tellOutcomeUnknown({
    title: $st('card_unknown_title'),
    text: purpose?.unknownText(left.coin === undefined) ?? $st('card_unknown'),
    check: { text: $st('card_unknown_check'), open: openCardDeposits },
  });
  await followHiddenPayment(left, purpose);
}

/**
 * Shows the result of a payment. After a success, it takes the place of the page that paid, so that the way back leads
 * to where the user came from.
 */
function showResult(result: RouteParams['AddCashResult']): void {
  const isAtCard = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === MainRouterName.AddCashDebitCard;
  if (isAtCard && result.receipt) navigationRef.dispatch(replaceBy(MainRouterName.AddCashResult, result));
  else navigate(MainRouterName.AddCashResult, result);
}

/**
 * Follows a payment that was sent, whatever page the user opens, and tells them how it ends: with the dollars on the
 * balance, or with what they are for. The promise ends once the user no longer waits for the payment.
 */
export function followPayment(started: StartedPayment): Promise<void> {
  const { account, payment, charge, purpose, successButton, onGone } = started;
  let endWaiting = () => {};
  const whenOver = new Promise<void>((resolve) => {
    endWaiting = resolve;
  });
  const progress = new BehaviorSubject<ChargeProgress>({ state: 'pending' });
  let bankTimer: ReturnType<typeof setTimeout> | undefined;
  const hide = () => {
    clearTimeout(bankTimer);
    following.unsubscribe();
    layer.destroy();
    endWaiting();
  };
  // The payment counts as told only once the app is in front. If the app is closed while the bank's page covers it, or
  // if its page is being left, the user hasn't read how the payment ended.
  const forget = () =>
    void whenInFront()
      .then(whenStaying)
      .then(() => notePayment(payment, { isTold: true }));
  const leave = () => {
    hide();
    void followHiddenPayment(payment, purpose);
    toast($st('card_hidden'));
    onGone?.('hidden');
  };
  const layer = showLayer(<ProcessingDialog progress={progress} onHide={leave} />, {
    level: Level.dialog,
    leaveTime: PANEL_LEAVE_TIME,
    ofApp: true,
  });

  const end = (how: ChargeEnd) => {
    const { fail_reason: failReason, fail_detail: failDetail } = how.charge;
    const isPaid = how.state === 'paid';
    const receipt = isPaid ? receiptOf(payment.amount, [how.charge, charge]) : undefined;
    reportEnd(how);
    if (isPaid) onGone?.('paid');
    if (receipt && purpose) {
      void purpose.onPaid(payment, receipt).then((isTold) => isTold && forget());
      return;
    }
    // The purchase is registered all the same, so that its history shows the failed payment.
    void purpose?.onLeft(payment, Promise.resolve(undefined), false);
    showResult({ isPaid, receipt, failReason, failDetail, account, successButton });
    forget();
  };

  const following = followCharge(charge)
    .pipe(
      // A page that is being left gives up no coin: the next start follows the payment.
      switchMap((step) => (step.state === 'unknown' ? from(whenStaying()).pipe(map(() => step)) : of(step))),
      untilSignOut(),
    )
    .subscribe({
      next: (step) => {
        progress.next(step);
        if (step.state === 'pending') {
          const page = step.bankPage;
          // The bank's page opens once for each payment. A user who has closed it can open it again from the dialog.
          if (page) bankTimer ??= setTimeout(() => openURL(page), BEFORE_BANK_PAGE);
          return;
        }
        hide();
        if ('charge' in step) end(step);
        else {
          void giveUpWaiting(payment, purpose);
          onGone?.('unknown');
        }
      },
      complete: hide,
    });
  return whenOver;
}
