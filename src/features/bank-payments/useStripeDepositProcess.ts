import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Subject } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { MainRouterName } from '@/core/navigation/routes';
import { wayIsStillOpen } from '@/core/wallet/dollarChannels';
import { useUserAchStripeLimitConfig } from '@/core/wallet/dollarLimits';
import { offerSupport } from '@/features/support';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { RejectTag } from '@/lib/trade/wireDollars';
import type { MessageKey } from '@/locales/en';
import { canPayFromBank } from '@/platform/bankPayment';
import { plainNumber } from '@/ui/inputs/numberText';
import { toast, toastError } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { screens } from './lazyScreens';
import { invokeStripePaymentSdk } from './payAtBank';
import { createPaymentOrder, type Payment, PaymentRejected } from './paymentOrder';

/**
 * Reason why nobody can pay from a bank on this device, if there is one. The user reads it before anything is ordered.
 */
export const bankPaymentProblem = (): string | undefined => (canPayFromBank ? undefined : $st('stripe_only_on_phones'));

type Limits = ReturnType<typeof useUserAchStripeLimitConfig>;

const dollars = (amount: string): string => amountText(amount, 'USD', { unit: false });

function amountError(amount: string, { min, max }: Limits): string | undefined {
  const value = SafeDecimal.known(amount);
  if (!value?.gt(0)) return $st('usd_amount_missing');
  if (value.lt(min)) return $st('buy_crypto_error_min_limit', { num: dollars(min) });
  if (value.gt(max)) return $st('buy_crypto_error_max_limit2', { num: dollars(max) });
}

/** Texts for a refused payment, by the reasons that the check gives. The first one that fits is shown. */
const REASONS: readonly [tag: RejectTag, text: MessageKey, limit?: keyof Limits][] = [
  ['ROLLING_QUOTE_AMOUNT_EXCEEDED', 'stripe_deposit_rolling_limit_text', 'frequency_max'],
  ['SINGLE_AMOUNT_EXCEEDED', 'stripe_deposit_single_limit_text', 'max'],
  ['FREQUENCY_LIMIT_EXCEEDED', 'stripe_deposit_frequency_limit_text'],
];

function tellRefusal(tags: readonly RejectTag[], limits: Limits): void {
  const [, text, limit] = REASONS.find(([tag]) => tags.includes(tag)) ?? [];
  if (text) toast($st(text, limit && { limit: dollars(limits[limit]) }));
  else {
    offerSupport({ title: $st('stripe_payment_refused_title'), content: $st('order_error_alert_title') }).subscribe();
  }
}

/**
 * Pays US dollars from a bank account: the payment is checked, ordered, authorized by the user and then on its way for
 * days. One payment at a time; leaving the page during the check cancels the payment. Tells the user itself what goes
 * wrong. `onLost` empties the form after a lost answer, since the bank may pay.
 */
export function useStripeDepositProcess(onPaid: (amount: string) => void, onLost: () => void) {
  const limits = useUserAchStripeLimitConfig();
  const isFocused = useIsFocused();
  const [isBusy, run] = useOneAttempt();
  const [left] = useState(() => new Subject<void>());
  useEffect(() => screens[MainRouterName.StripeBuyResult].preload(), []);
  useEffect(() => {
    if (isFocused) return () => left.next();
  }, [isFocused, left]);

  const start = async (payment: Payment) => {
    const problem = bankPaymentProblem();
    if (problem) return toast(problem);
    const amount = plainNumber(payment.amount);
    const error = amountError(amount, limits);
    if (error) {
      toast(error);
      return;
    }
    try {
      const order = await createPaymentOrder({ ...payment, amount }, left);
      const end = order && (await invokeStripePaymentSdk(order, amount));
      if (end === 'done') onPaid(amount);
      else if (end === 'unknown') onLost();
    } catch (failure) {
      if (failure instanceof PaymentRejected) tellRefusal(failure.tags, limits);
      else if (await wayIsStillOpen(['STRIPE-ACH'], 'deposit')) toastError(failure);
      // The page for deposits says by itself that the way is closed.
      else if (payment.kind === 'BUYCRYPTO') toast($st('dollar_way_closed'));
    }
  };
  return { isBusy, pay: (payment: Payment) => run(() => start(payment)) };
}
