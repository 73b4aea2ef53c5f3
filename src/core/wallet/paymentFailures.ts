import { isRequestFailure } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import type { MessageKey } from '@/locales/en';
import type { Translate } from '../i18n/translate';

const textsOf = <const C extends string>(...codes: C[]) =>
  Object.fromEntries(codes.map((code) => [code, `payment_failure:${code}`])) as { [K in C]: `payment_failure:${K}` };

type Texts = Readonly<Record<string, MessageKey>>;

/**
 * Texts for failed payments in US dollars, by the codes of the payment services. A screen that shows them must load the
 * text area "paymentFailures".
 */
export const FAIL_REASON_MAPS: Texts = textsOf(
  'PAYMENT_FAILED',
  'PAYMENT_FRAUD_DETECTED',
  'PAYMENT_DENIED',
  'PAYMENT_NOT_SUPPORTED_BY_ISSUER',
  'PAYMENT_NOT_FUNDED',
  'PAYMENT_STOPPED_BY_ISSUER',
  'PAYMENT_CANCELED',
  'PAYMENT_RETURNED',
  'PAYMENT_FAILED_BALANCE_CHECK',
  'PAYMENT_UNPROCESSABLE',
  'CARD_FAILED',
  'CARD_INVALID',
  'CARD_CVV_INVALID',
  'CARD_EXPIRED',
  'CARD_LIMIT_VIOLATED',
  'CARD_NOT_HONORED',
  'CARD_ACCOUNT_INELIGIBLE',
  'CARD_RESTRICTED',
  'UNAUTHORIZED_TRANSACTION',
  'BANK_ACCOUNT_INELIGIBLE',
  'BANK_TRANSACTION_ERROR',
  'INVALID_ACCOUNT_NUMBER',
  'INVALID_WIRE_RTN',
  'INVALID_ACH_RTN',
  'REF_ID_INVALID',
  'ACCOUNT_NAME_MISMATCH',
  'ACCOUNT_NUMBER_MISMATCH',
  'ACCOUNT_INELIGIBLE',
  'WALLET_ADDRESS_MISMATCH',
  'CUSTOMER_NAME_MISMATCH',
  'INSTITUTION_NAME_MISMATCH',
  'AML_FAILED',
  'CREATE_CIRCLE_PAYMENT_FAILED',
  'REFUND_CIRCLE_PAYMENT_FAILED',
  'BALANCE_NOT_ENOUGH',
  'PAYMENT_SOURCE_NOT_FOUND',
  'CIRCLE_ACH_PLAID_ERROR',
);

/** Texts for further results of payments from bank accounts. */
const ACH: Texts = textsOf(
  'THREE_D_SECURE_ACTION_EXPIRED',
  'THREE_D_SECURE_FAILURE',
  'THREE_D_SECURE_NOT_SUPPORTED',
  'EARLY_CREDIT',
  'DEDUCTED',
);

type Configured = Readonly<Record<string, string>> | undefined;

/** Text for a code: the configuration's own, or else the app's. */
function knownText(code: string, texts: Configured, $st: Translate): string | undefined {
  const key = FAIL_REASON_MAPS[code] ?? ACH[code];
  return texts?.[code] || (key && $st(key));
}

/** Text that says why a payment service refused a request. Nothing when its `mcode` has no text. */
export function refusalText(failure: unknown, texts: Configured, $st: Translate): string | undefined {
  const data = isRequestFailure(failure) && isRecord(failure.data) ? failure.data : {};
  const detail = typeof data.fail_detail === 'string' ? data.fail_detail : '';
  return typeof data.mcode === 'string'
    ? knownText(data.mcode, texts, $st)?.replace('{message}', detail).trim()
    : undefined;
}

/** Text that says why a payment failed: the configuration's own, or else the app's. */
export function paymentFailureText(
  { reason, detail = '', texts }: { reason?: string; detail?: string; texts?: Configured },
  $st: Translate,
): string {
  const told = (reason && knownText(reason, texts, $st)) || detail || texts?.DEFAULT;
  if (told) return told.replace('{message}', detail).trim();
  return reason ? $st('payment_failure_unknown', { reason }) : $st('payment_failure:DEFAULT');
}
