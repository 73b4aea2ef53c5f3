/*
 * Plays a bank payment in two steps that share `chosen`. `openBankWindow` records the request with
 * the choice and sends nothing; `payAtBank` later reads that record and posts the client secret.
 * So the window must have been answered before a payment can succeed.
 */
import type { BankPaymentRequest, PaymentStep } from './bankPayment';
import { bankPaymentWindowIds as ids } from './testIds';
import { openTestWindow } from './testWindow.web';

/** The choice made in the window, kept for `payAtBank`. */
let chosen: { request: BankPaymentRequest; isDeclined: boolean } | undefined;

/** Stands in for the vendor's screens in the test build. */
export function openBankWindow(request: BankPaymentRequest): Promise<PaymentStep> {
  return new Promise((resolve) => {
    // The empty account also ends with `done`, as choosing it works; its `isDeclined` makes only
    // the later payment fail.
    const end = (step: PaymentStep, isDeclined = false) => {
      close();
      chosen = { request, isDeclined };
      resolve(step);
    };
    const cancel = () => end({ end: 'refused', message: 'The payment was canceled.' });
    const close = openTestWindow({
      testId: ids.window,
      name: 'Bank account (test)',
      text: `Test payment to ${request.merchantName}. Which bank account pays?`,
      choices: [
        { label: 'Good one', testId: ids.pay, onPress: () => end({ end: 'done' }) },
        { label: 'Empty one', testId: ids.failure, onPress: () => end({ end: 'done' }, true) },
        { label: 'Cancel', testId: ids.cancel, onPress: cancel },
      ],
      onCancel: cancel,
    });
  });
}

/** Tells the sandbox exchange of the payment, as the vendor would. */
export async function payAtBank(): Promise<PaymentStep> {
  // Refuses without a request when nothing was chosen or the account is the empty one.
  if (!chosen || chosen.isDeclined) return { end: 'refused', message: 'Your bank declined the payment.' };
  const { clientSecret, testUrl } = chosen.request;
  try {
    const answer = await fetch(testUrl, { method: 'POST', body: JSON.stringify({ client_secret: clientSecret }) });
    const { code, message } = await answer.json();
    return code === 0 ? { end: 'done' } : { end: 'refused', message };
  } catch {
    // The request may have arrived although no readable answer came back, so this must not count
    // as refused.
    return { end: 'unknown' };
  }
}
