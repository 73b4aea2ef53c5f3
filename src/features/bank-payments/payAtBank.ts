import { firstValueFrom } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { webDomain } from '@/core/host/HostConfig';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { sandboxOrigin, USE_BETA } from '@/core/settings';
import { AppState } from '@/core/store/AppState';
import { type PaymentOrder, queryStripePublicKey } from '@/lib/trade/api/dollarCalls';
import { TEST_PAYMENT_PATH } from '@/lib/trade/wireDollars';
import { chooseBank, confirmBankPayment, type PaymentStep } from '@/platform/bankPayment';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { askForAuthorization } from './authorization';
import { cancelPaymentOrder } from './paymentOrder';

/** Opens the history of deposits from bank accounts. */
export const openBankDeposits = (): void =>
  navigate(MainRouterName.dwHistory, {
    screen: 'depositUSDRecord',
    subScreenActivity: 'depositUSDRecord',
    defaultChannel: 2,
  });

async function letChooseBank({ channel_client_secret: clientSecret }: PaymentOrder): Promise<PaymentStep> {
  const publicKey = await firstValueFrom(ProgressHud.during(queryStripePublicKey()));
  return chooseBank({
    publicKey,
    clientSecret,
    merchantName: webDomain(),
    isLight: AppState.getState().theme.isLight,
    testUrl: USE_BETA ? sandboxOrigin() + TEST_PAYMENT_PATH : '',
  });
}

async function cancelAloud(orderId: string): Promise<void> {
  // If the user has signed out meanwhile, there is nobody to tell.
  if (!signedInUserId()) return;
  await cancelPaymentOrder(orderId).then(
    () => toast($st('stripe_payment_canceled')),
    () => toast($st('stripe_payment_not_canceled')),
  );
}

/**
 * Lets the user choose the bank account that pays an order, and authorize the payment. Answers how the request to the
 * bank ended, or nothing if the bank wasn't told to pay. Tells the user of every end but "done".
 */
export async function invokeStripePaymentSdk(
  order: PaymentOrder,
  amount: string,
): Promise<PaymentStep['end'] | undefined> {
  try {
    const choice = await letChooseBank(order);
    if (choice.end !== 'done') throw choice.end === 'refused' && choice.message;
  } catch (failure) {
    toastError(failure || $st('stripe_payment_refused'));
    cancelPaymentOrder(order.order_id).catch(() => {});
    return;
  }
  let step: PaymentStep | undefined;
  const isAuthorized = await askForAuthorization(amount, async () => {
    step = await confirmBankPayment();
  });
  if (!isAuthorized) await cancelAloud(order.order_id);
  else if (step?.end === 'refused') toast(step.message || $st('stripe_payment_refused'));
  else if (step?.end === 'unknown') {
    // The bank may pay: the order stays, and nobody is invited to pay twice.
    tellOutcomeUnknown({
      title: $st('stripe_payment_unknown_title'),
      text: $st('stripe_payment_unknown'),
      check: { text: $st('stripe_payment_unknown_check'), open: openBankDeposits },
    });
  }
  return step?.end;
}
