/*
 * Turns the record of a dollar deposit or withdrawal into a text that explains its state, or into
 * undefined if there is nothing to tell. Withdrawals are settled first and by status; deposits
 * depend on both status and method. Texts for failure codes come from the configuration's error
 * map where it has them, and translated sentences fill in or follow. Nothing is kept between
 * calls.
 */
import type { GlobalConfig } from '@/core/config/configFiles';
import type { Translate } from '@/core/i18n/translate';
import { paymentFailureText } from '@/core/wallet/paymentFailures';
import { EOrderStatus, type USDHistoryRecord } from '@/lib/trade/dollarMoves';
import type { MessageKey } from '@/locales/en';

type Errors = GlobalConfig['errorMap'];

const WITHDRAWAL_NOTES: Readonly<Record<string, MessageKey>> = {
  ach: 'withdraw_ach_pending_tips',
  wire: 'withdraw_wire_pending_tips',
};

/**
 * Adds a full stop only where a text ends without a mark, since configured texts may come either
 * way: "Bank closed" and "Try again." become "Bank closed. Try again."
 */
const sentences = (...texts: string[]): string =>
  texts.map((text) => (/[.!?]$/.test(text) ? text : `${text}.`)).join(' ');

function whyWithdrawalFailed({ reason = '', reasonDetail }: USDHistoryRecord, errors: Errors, $st: Translate): string {
  // With the code OTHERS, the record carries its own wording; any other code is looked up in the
  // table.
  const written = reason === 'OTHERS' ? reasonDetail : errors?.wire_withdraw_failure?.[reason];
  // An empty text counts as missing here, so the general sentence takes its place.
  return sentences(written || $st('fbo_withdraw_fail_reason'), $st('fbo_withdraw_failed_next'));
}

/**
 * Why a payment failed, by the codes of the payment services. The configuration has two tables for ACH, which count
 * only together.
 */
function whyPaymentFailed({ method, reason, reasonDetail: detail }: USDHistoryRecord, errors: Errors, $st: Translate) {
  if (method !== 'ach' && method !== 'bank')
    return paymentFailureText({ reason, detail, texts: errors?.debit_card_failure }, $st);
  const { depOrderFailReason: failures, depOrderStatusTip: states } = errors?.ach ?? {};
  // Where both tables have the same code, the text from `states` wins, because it is spread last.
  const texts = failures && states ? { ...failures, ...states } : undefined;
  return paymentFailureText({ reason, detail, texts }, $st);
}

/**
 * Tells what went wrong with a deposit or withdrawal and what the user can do, or what they should know while all goes
 * well.
 */
export function reasonOf(move: USDHistoryRecord, errors: Errors, $st: Translate): string | undefined {
  const { type, method, status, reason } = move;
  const { Fail, Pending, EarlyCredited, Deducted } = EOrderStatus;
  if (type === 'withdraw') {
    if (status === Fail) return whyWithdrawalFailed(move, errors, $st);
    // A method without a note gives undefined, and any status but Pending gives false; both end as
    // undefined below.
    const note = status === Pending && WITHDRAWAL_NOTES[method];
    return note ? $st(note) : undefined;
  }
  if (status === Pending && (method === 'bank' || method === 'ach')) return $st('deposit_bank_pending_tips');
  // Neither of these two is followed by the advice that a plain failure gets at the end.
  if (status === EarlyCredited || status === Deducted) return whyPaymentFailed(move, errors, $st);
  if (status !== Fail) return undefined;
  // Wire deposits don't go through the code tables: only the reason "paid" has a text of its own.
  if (method === 'wire') return $st(reason === 'paid' ? 'fbo_deposit_paid' : 'fbo_deposit_fail_reason');
  return sentences(whyPaymentFailed(move, errors, $st), $st('payment_failure_next'));
}
