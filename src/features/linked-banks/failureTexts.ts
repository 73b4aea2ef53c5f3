import type { Translate } from '@/core/i18n/translate';
import { ErrorGenerate } from '@/lib/common/failure';
import { refusalOf } from '@/lib/trade/api/linkedBankCalls';
import { ACH_PAYMENT_REFUSALS, LINK_REFUSALS, REVIEW_REFUSALS } from '@/lib/trade/wireLinkedBanks';

/** Texts of the configuration, by failure. If there are any, they replace all texts that the app has. */
type Texts = Readonly<Record<string, string>> | undefined;

const KNOWN = [...LINK_REFUSALS, ...REVIEW_REFUSALS, ...ACH_PAYMENT_REFUSALS] as const;

function textOf(code: string, texts: Texts, $st: Translate): string | undefined {
  if (texts) return texts[code];
  const known = KNOWN.find((each) => each === code);
  return known && $st(`ach_failure:${known}`);
}

/** Tells why a bank account couldn't be linked, or its link renewed. */
export function linkFailureText(failure: unknown, texts: Texts, $st: Translate): string {
  const code = refusalOf(failure);
  if (!code) return ErrorGenerate.formatterError(failure).message;
  return textOf(code, texts, $st) ?? $st('ach_link_refused', { code });
}

/**
 * Text that says why the review of a linked account ended badly. Without a `reason`, the text names the most frequent
 * one.
 */
export const getAchFailedDesc = (reason = '', texts: Texts, $st: Translate): string =>
  reason
    ? (textOf(reason, texts, $st) ?? $st('ach_rejected_unknown', { code: reason }))
    : $st('ach_failure:MANUAL_REJECT');

/** Why a payment from a linked account was refused. */
export const paymentRefusalText = (code: string, texts: Texts, $st: Translate): string =>
  textOf(code, texts, $st) ?? $st('ach_failure:INTERNAL_ERROR');
