import { Linking } from 'react-native';

/** Whether the vendor's kit runs on this device. Without it no order is made, since nobody could pay it. */
export const canPayFromBank: boolean = true;

export interface BankPaymentRequest {
  /** Key that admits the app to the vendor. */
  publicKey: string;
  /** The vendor's secret for this order. */
  clientSecret: string;
  /** Name of the payee on the vendor's screens and on the bank's statement. */
  merchantName: string;
  isLight: boolean;
  /** Address where the test build's stand-in reports a payment. */
  testUrl: string;
}

/**
 * End of a step at the payment vendor. After `refused` nothing was paid, and `message` tells why, if the vendor said
 * so. After `unknown` the payment may have been made.
 */
export type PaymentStep = { end: 'done' | 'unknown' } | { end: 'refused'; message?: string };

interface VendorError {
  code: string;
  message: string;
  localizedMessage?: string;
  declineCode?: string | null;
  stripeErrorCode?: string | null;
  type?: string | null;
}

/** Address by which a bank's own app returns to this app, and with that to the payment. */
const RETURN_URL = 'zorvik://bank-payment';
/** Type of an error within the vendor's service: it says nothing about the payment. */
const BROKEN = 'api_error';

const refused = ({ localizedMessage, message }: VendorError): PaymentStep => ({
  end: 'refused',
  message: localizedMessage || message || undefined,
});

/**
 * Whether an error is the vendor's answer. The kit also reports an error when no answer came, but without any of the
 * vendor's codes.
 */
const isAnswer = ({ code, type, stripeErrorCode, declineCode }: VendorError): boolean =>
  code === 'Canceled' || (type !== BROKEN && Boolean(type || stripeErrorCode || declineCode));

/** Opens the vendor's screens, on which the user chooses the bank account that pays. Nothing is paid yet. */
export async function chooseBank(request: BankPaymentRequest): Promise<PaymentStep> {
  const vendor = await import('@stripe/stripe-react-native');
  await vendor.initStripe({ publishableKey: request.publicKey });
  const prepared = await vendor.initPaymentSheet({
    paymentIntentClientSecret: request.clientSecret,
    merchantDisplayName: request.merchantName,
    billingDetailsCollectionConfiguration: { phone: vendor.PaymentSheet.CollectionMode.NEVER },
    customFlow: true,
    defaultBillingDetails: { name: '', email: '', phone: '' },
    // Payments from a bank take days.
    allowsDelayedPaymentMethods: true,
    style: request.isLight ? 'alwaysLight' : 'alwaysDark',
    returnURL: RETURN_URL,
  });
  if (prepared.error) return refused(prepared.error);
  const links = Linking.addEventListener('url', ({ url }) => void vendor.handleURLCallback(url));
  try {
    const { error } = await vendor.presentPaymentSheet();
    return error ? refused(error) : { end: 'done' };
  } finally {
    links.remove();
  }
}

/** Tells the chosen bank to pay. */
export async function confirmBankPayment(): Promise<PaymentStep> {
  const vendor = await import('@stripe/stripe-react-native');
  try {
    const { error } = await vendor.confirmPaymentSheetPayment();
    if (!error) return { end: 'done' };
    return isAnswer(error) ? refused(error) : { end: 'unknown' };
  } catch {
    return { end: 'unknown' };
  }
}
