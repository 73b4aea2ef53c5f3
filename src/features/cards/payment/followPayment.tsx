import { BehaviorSubject } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate, navigationRef, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import type { CardCharge } from '@/lib/trade/cards';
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

/** People read first that their bank will ask them. */
const BEFORE_BANK_PAGE = 1500;

export interface StartedPayment {
  account: CardAccount;
  payment: NamedPayment;
  charge: CardCharge;
  purpose?: CardPurpose;
  successButton?: string;
  /** The dollars have left the card, or may have: the form that sent them empties. */
  onGone?: (way: 'paid' | 'unknown' | 'hidden') => void;
}

/** The history of deposits by card. */
export const openCardDeposits = (): void =>
  navigate(MainRouterName.dwHistory, {
    screen: 'depositUSDRecord',
    subScreenActivity: 'depositUSDRecord',
    defaultChannel: 0,
  });

/**
 * Nobody can tell yet whether a payment went through. Nothing is bought with it any more, unless another tab has registered
 * that already. People hear when it arrives.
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

/** In place of the page that paid: the way back leads to where people came from. */
function showResult(result: RouteParams['AddCashResult']): void {
  const isAtCard = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === MainRouterName.AddCashDebitCard;
  if (isAtCard && result.receipt) navigationRef.dispatch(replaceBy(MainRouterName.AddCashResult, result));
  else navigate(MainRouterName.AddCashResult, result);
}

/**
 * Follows a payment that was sent, over whatever page people go to, and tells what comes of it. It ends with the dollars on
 * the balance, or with what they are for. Answers once people no longer wait in front of it.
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
  // The payment counts as told only once the app is in front: closed behind the bank's page, it has shown nobody the
  // end.
  const forget = () => void whenInFront().then(() => notePayment(payment, { isTold: true }));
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
    // Its history shows it all the same.
    void purpose?.onLeft(payment, Promise.resolve(undefined), false);
    showResult({ isPaid, receipt, failReason, failDetail, account, successButton });
    forget();
  };

  const following = followCharge(charge)
    .pipe(untilSignOut())
    .subscribe({
      next: (step) => {
        progress.next(step);
        if (step.state === 'pending') {
          const page = step.bankPage;
          // Once for each payment: the dialog opens it again for those who have closed it.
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
