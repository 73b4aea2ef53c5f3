import type { BankPaymentRequest, PaymentStep } from './bankPayment';

export type { BankPaymentRequest, PaymentStep };

const ONLY_ON_PHONES = 'Please pay in the app on your phone';

export const canPayFromBank: boolean = process.env.EXPO_PUBLIC_USE_BETA === '1';

/** The vendor's kit is for phones. In the test build a window stands in for it, and the sandbox exchange for the bank. */
const loadWindow = async () => {
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') return import('./bankPaymentWindow.web');
  throw new Error(ONLY_ON_PHONES);
};

export const chooseBank = async (request: BankPaymentRequest): Promise<PaymentStep> =>
  (await loadWindow()).openBankWindow(request);

export const confirmBankPayment = async (): Promise<PaymentStep> => (await loadWindow()).payAtBank();
