import { BehaviorSubject } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { $st } from '@/core/i18n/translate';
import { navigate, navigationRef, replaceBy } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CardCharge } from '@/lib/trade/cards';
import { openURL } from '@/platform/openURL';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PANEL_LEAVE_TIME } from '@/ui/overlays/CenterPanel';
import { Level, showLayer } from '@/ui/overlays/RootLayer';
import { toast } from '@/ui/overlays/toast';
import type { CardAccount } from '../cardAccount';
import { type ChargeProgress, followCharge } from './charge';
import { ProcessingDialog } from './ProcessingDialog';

/** People read first that their bank will ask them. */
const BEFORE_BANK_PAGE = 1500;

/** What the dollars are for, where they are for something. */
export interface CardPurpose {
  /** They are there: it takes over, and tells how it ends. */
  onPaid: (depositId: string) => void;
  /** The payment failed, or people don't wait for it. It is told here how that ends. */
  onLeft: (depositId: string) => void;
}

export interface StartedPayment {
  account: CardAccount;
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

export const tellPaymentUnknown = (): void =>
  tellOutcomeUnknown({
    title: $st('card_unknown_title'),
    text: $st('card_unknown'),
    check: { text: $st('card_unknown_check'), open: openCardDeposits },
  });

/** What reaches the balance: the amount less the fee. */
function arrivedOf({ payment_info: paid }: CardCharge): string | undefined {
  const amount = SafeDecimal.known(paid?.amount);
  return amount?.sub(new SafeDecimal(paid?.fee_amount ?? '0')).toString();
}

/** In place of the page that paid: the way back leads to where people came from. */
function showResult(result: RouteParams['AddCashResult']): void {
  const isAtCard = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === MainRouterName.AddCashDebitCard;
  if (isAtCard && result.arrived) navigationRef.dispatch(replaceBy(MainRouterName.AddCashResult, result));
  else navigate(MainRouterName.AddCashResult, result);
}

/**
 * Follows a payment that was sent, over whatever page people go to, and tells what comes of it. It ends with the dollars on
 * the balance, or with what they are for.
 */
export function followPayment({ account, charge, purpose, successButton, onGone }: StartedPayment): void {
  const progress = new BehaviorSubject<ChargeProgress>({ state: 'pending' });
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
    purpose?.onLeft(charge.id);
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
      if (wasHidden) return;
      tellPaymentUnknown();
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
    const arrived = isPaid ? (arrivedOf(now.charge) ?? arrivedOf(charge)) : undefined;
    if (isPaid && !wasHidden) onGone?.('paid');
    if (wasHidden) {
      // What the dollars are for tells by itself how it ends.
      if (isPaid && purpose) return;
      toast(isPaid ? $st('card_arrived', { amount: amountText(arrived, 'USD', { exact: true }) }) : $st('card_failed'));
    } else if (isPaid && purpose) purpose.onPaid(charge.id);
    else {
      purpose?.onLeft(charge.id);
      showResult({ arrived, failReason, failDetail, account, successButton });
    }
  };

  followCharge(charge)
    .pipe(untilSignOut())
    .subscribe({
      next: (now) => {
        progress.next(now);
        if (now.state !== 'pending') end(now);
        else if (now.bankPage && !isHidden) {
          const page = now.bankPage;
          // Once for each payment: the dialog opens it again for those who have closed it.
          bankTimer ??= setTimeout(() => openURL(page), BEFORE_BANK_PAGE);
        }
      },
      complete: hide,
    });
}
