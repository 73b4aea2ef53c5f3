import { Linking } from 'react-native';

/** Where the vendor's kit runs. Elsewhere nothing is ordered that nobody can pay. */
export const canPayFromBank: boolean = true;

export interface BankPaymentRequest {
  /** Admits the app to the vendor. */
  publicKey: string;
  /** What the vendor knows the order by. */
  clientSecret: string;
  /** Who is paid, as the vendor's screens and the bank's statement name them. */
  merchantName: string;
  isLight: boolean;
  /** Where the test build's stand-in tells that somebody has paid. */
  testUrl: string;
}

/**
 * How a step at the vendor's ended. After `refused` nothing was paid, `message` tells why, if the vendor said so; after
 * `unknown` it may have been.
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

/** A bank's own app leads back here, and with that to the payment. */
const RETURN_URL = 'zorvik://bank-payment';
/** The vendor broke while it worked on the payment: that says nothing about the payment. */
const BROKEN = 'api_error';

const refused = ({ localizedMessage, message }: VendorError): PaymentStep => ({
  end: 'refused',
  message: localizedMessage || message || undefined,
});

/** Whoever got no answer from the vendor is told of an error too, but of none of the vendor's. */
const isAnswer = ({ code, type, stripeErrorCode, declineCode }: VendorError): boolean =>
  code === 'Canceled' || (type !== BROKEN && Boolean(type || stripeErrorCode || declineCode));

/** The vendor's screens, on which people choose the bank account that pays. Nothing is paid yet. */
export async function chooseBank(request: BankPaymentRequest): Promise<PaymentStep> {
  const vendor = await import('@stripe/stripe-react-native');
  await vendor.initStripe({ publishableKey: request.publicKey });
  const prepared = await vendor.initPaymentSheet({
    paymentIntentClientSecret: request.clientSecret,
    merchantDisplayName: request.merchantName,
    billingDetailsCollectionConfiguration: { phone: vendor.PaymentSheet.CollectionMode.NEVER },
    customFlow: true,
    defaultBillingDetails: { name: '', email: '', phone: '' },
    // Banks take days.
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

/** Tells the bank that was chosen to pay. */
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
