/*
 * Turns an amount and a bank into a signed payment and passes it to the page that asks for the
 * code. confirmSigned supplies the time of signing and runs the sheet, which is described by the
 * object returned here. No money moves in these functions, as the payment is sent only with the
 * code.
 */
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { confirmSigned } from '@/features/bank-payments';
import { amountText } from '@/lib/common/figures';
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { toAchAccount } from './achAccount';
import { agreementOf, signedPayment } from './agreement';
import { SignedText } from './parts/SignedText';
import type { LinkedPayment } from './routes';

/** Writes dollars exactly as they are paid, without rounding. */
export const exactDollars = (amount: string | SafeDecimal | undefined): string =>
  amountText(amount, 'USD', { exact: true });

/** Lets the user sign a payment, and opens the page for the code that confirms it. */
export const signPayment = (payment: LinkedPayment): Promise<boolean> =>
  confirmSigned((signedAt) => {
    // The facts below are read from the agreement itself, so what the user sees is what is signed.
    // The payment in send is built with the same signedAt; a time taken anew there could differ
    // from the one shown.
    const signed = agreementOf({ ...payment, signedAt });
    return {
      title: $st('ach_sign_title'),
      leaves: exactDollars(payment.amount),
      from: $st('ach_sign_from', { bank: toAchAccount(payment.bank).name }),
      facts: [
        { name: 'routing', title: $st('ach_sign_routing'), value: signed['Routing Number'] },
        { name: 'purpose', title: $st('ach_sign_purpose'), value: signed['Purpose of Payment'] },
        { name: 'name', title: $st('ach_sign_name'), value: signed.Name },
        { name: 'time', title: $st('ach_sign_time'), value: signed.Date },
        { name: 'ip', title: $st('ach_sign_ip'), value: signed['IP Address'] },
      ],
      children: <SignedText />,
      action: $st('ach_sign_action'),
      // Only opens the next page, so it has no failure of its own to report and answers true.
      send: async () => {
        navigate(MainRouterName.AddCashACHVerifyCode, { payment: signedPayment({ ...payment, signedAt }) });
        return true;
      },
    };
  });
