import { webDomain } from '@/core/host/HostConfig';
import { DateFormatter, DateFormatterType } from '@/core/i18n/DateFormatter';
import { $st } from '@/core/i18n/translate';
import type { SwapEstimate } from '@/core/swap/estimate';
import { signer } from '@/features/bank-payments';
import type { LinkedBankRecord, SignedPayment } from '@/lib/trade/api/linkedBankCalls';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import { bankNameOf, bankNumberOf } from './achAccount';

interface Payment {
  /** Amount in US dollars. */
  amount: string;
  bank: LinkedBankRecord;
  signedAt: number;
}

/** American dates in the user's time zone, as the processor reads them. */
const dates = new DateFormatter(DateFormatterType.mdy);

/**
 * Agreement that the user signs before a linked account pays. Each field has the processor's name for it, in the
 * processor's order.
 */
export function agreementOf({ amount, bank, signedAt }: Payment) {
  const { name, ip } = signer();
  const date = `${dates.year_minute(signedAt)} (${new Intl.DateTimeFormat().resolvedOptions().timeZone})`;
  return {
    Name: name,
    Date: date,
    'Financial Institution Name': bankNameOf(bank),
    'Routing Number': bank.routing_number ?? '',
    'Account Number': bankNumberOf(bank),
    Amount: amount,
    'Purpose of Payment': $st('ach_sign_purpose_text', { site: webDomain() }),
    'Authorization Date and Time': date,
    'IP Address': ip,
  };
}

/** Fields of a request for the account that pays and the agreement that the user has signed. */
const signature = (payment: Payment) => ({
  ach_account_id: payment.bank.id,
  agreement: JSON.stringify(Object.entries(agreementOf(payment)).map(([label, value]) => ({ label, value }))),
});

export const signedPayment = (payment: Payment): SignedPayment => ({
  channel: payment.bank.channel,
  amount: payment.amount,
  currency: 'USD',
  authorization_date: dates.year_day(payment.signedAt),
  ...signature(payment),
});

interface Purchase extends Payment {
  coin: string;
  /** The part of the amount that the exchange keeps. */
  fee: string;
  estimate: SwapEstimate;
}

/**
 * Request for a purchase that a linked account pays at once. The exchange takes such requests, but no form offers them
 * yet.
 */
export const achBuyCryptoSubmitDataFormat = ({ coin, fee, estimate, ...payment }: Purchase) => ({
  buy_amount: estimate.quantity,
  buy_coin: coin,
  buy_price: Number(estimate.price),
  channel: PaymentMethodChannel.ACH,
  channel_fee: fee,
  fiat_amount: payment.amount,
  ...signature(payment),
});
