import { AsyncSubject, BehaviorSubject, type Observable } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate, navigationRef, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { CardCharge } from '@/lib/trade/cards';
import { openURL } from '@/platform/openURL';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PANEL_LEAVE_TIME } from '@/ui/overlays/CenterPanel';
import { Level, showLayer } from '@/ui/overlays/RootLayer';
import { toast } from '@/ui/overlays/toast';
import type { CardAccount } from '../cardAccount';
import { type ChargeProgress, followCharge } from './charge';
import { ProcessingDialog } from './ProcessingDialog';
import { arrivalText, type CardReceipt, receiptOf } from './receipt';

/** People read first that their bank will ask them. */
const BEFORE_BANK_PAGE = 1500;

/** What the dollars are for, where they are for something. */
export interface CardPurpose {
  /** They are there, and people wait: it takes over, and tells how it ends. */
  onPaid: (depositId: string, receipt: CardReceipt) => void;
  /**
   * People don't wait for the payment, or it has failed. `whenPaid` speaks once the dollars are there, which can be much
   * later: then it takes over as well.
   */
  onLeft: (depositId: string, whenPaid: Observable<void>) => void;
  /** What people read who have waited for the payment, when nobody can tell yet whether it went through. */
  unknownText: string;
}

export interface StartedPayment {
  account: CardAccount;
  /** US dollars, as a plain number. */
  amount: string;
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

export const tellPaymentUnknown = (purpose?: CardPurpose): void =>
  tellOutcomeUnknown({
    title: $st('card_unknown_title'),
    text: purpose?.unknownText ?? $st('card_unknown'),
    check: { text: $st('card_unknown_check'), open: openCardDeposits },
  });

/** In place of the page that paid: the way back leads to where people came from. */
function showResult(result: RouteParams['AddCashResult']): void {
  const isAtCard = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === MainRouterName.AddCashDebitCard;
  if (isAtCard && result.receipt) navigationRef.dispatch(replaceBy(MainRouterName.AddCashResult, result));
  else navigate(MainRouterName.AddCashResult, result);
}

/**
 * Follows a payment that was sent, over whatever page people go to, and tells what comes of it. It ends with the dollars on
 * the balance, or with what they are for.
 */
export function followPayment(payment: StartedPayment): void {
  const { account, amount, charge, purpose, successButton, onGone } = payment;
  const progress = new BehaviorSubject<ChargeProgress>({ state: 'pending' });
  const whenPaid = new AsyncSubject<void>();
  let isHidden = false;
  let bankTimer: ReturnType<typeof setTimeout> | undefined;
  const hide = () => {
    if (isHidden) return;
    isHidden = true;
    clearTimeout(bankTimer);
    layer.destroy();
  };
  const leave = () => {
    hide();
    purpose?.onLeft(charge.id, whenPaid);
    toast($st('card_hidden'));
    onGone?.('hidden');
  };
  const layer = showLayer(<ProcessingDialog progress={progress} onHide={leave} />, {
    level: Level.dialog,
    leaveTime: PANEL_LEAVE_TIME,
  });

  const end = (now: ChargeProgress) => {
    const wasHidden = isHidden;
    hide();
    if (!('charge' in now)) {
      tellPaymentUnknown(purpose);
      onGone?.('unknown');
      return;
    }
    const { fail_reason: failReason, fail_detail: failDetail } = now.charge;
    const isPaid = now.state === 'paid';
    void ReportManager.report(AppReportEventName.deposit_fiat_result, {
      channel: 'debit',
      result: isPaid ? 'success' : 'fail',
      failed_reason: failReason,
    });
    if (isPaid) {
      whenPaid.next();
      if (!wasHidden) onGone?.('paid');
    }
    whenPaid.complete();
    const receipt = isPaid ? receiptOf(amount, [now.charge, charge]) : undefined;
    if (wasHidden) {
      // What the dollars are for tells by itself how it ends.
      if (!receipt) toast($st('card_failed'));
      else if (!purpose) toast(arrivalText(receipt, $st));
    } else if (receipt && purpose) purpose.onPaid(charge.id, receipt);
    else {
      purpose?.onLeft(charge.id, whenPaid);
      showResult({ isPaid, receipt, failReason, failDetail, account, successButton });
    }
  };

  const following = followCharge(charge)
    .pipe(untilSignOut())
    .subscribe({
      next: (now) => {
        progress.next(now);
        if ('charge' in now) end(now);
        else if (isHidden) return;
        else if (now.state === 'unknown') {
          following.unsubscribe();
          end(now);
        } else if (now.bankPage) {
          const page = now.bankPage;
          // Once for each payment: the dialog opens it again for those who have closed it.
          bankTimer ??= setTimeout(() => openURL(page), BEFORE_BANK_PAGE);
        }
      },
      complete: hide,
    });
}
