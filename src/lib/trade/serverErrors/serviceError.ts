import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { isOutcomeUnknown, isPlainlyTold } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import type { MessageKey } from '@/locales/en';

/** The translator of a screen. */
export type TextLookup = (key: MessageKey, values?: Record<string, string | number>) => string;

/** The parts of a failure that a text can be made of. */
export interface ServiceError {
  code?: unknown;
  /** Message in the user's language, where the failure's code has a translation. */
  message: string;
  /** Message in the service's own words, which some rules search or cut. */
  serverMessage: string;
  data: Record<string, unknown>;
  /** Result of the app's own check, which stopped the order before it was sent. */
  response?: { code?: unknown; reason?: unknown; msg?: unknown };
}

const textIn = (value: unknown): string => (typeof value === 'string' ? value : '');

export function readServiceError(error: unknown): ServiceError {
  const record = isRecord(error) ? error : {};
  const message = textIn(record.message);
  return {
    code: record.code,
    message,
    serverMessage: textIn(record.serverMessage) || message,
    data: isRecord(record.data) ? record.data : {},
    response: isRecord(record.response) ? record.response : undefined,
  };
}

/**
 * Text for a change whose answer was lost. The change may have been made: no text may invite the user to send the
 * change again without checking first.
 */
export const lostAnswerText = (error: unknown, $st: TextLookup): string | undefined =>
  isOutcomeUnknown(error) ? $st('outcome_unknown') : undefined;

export function toJson(value: unknown): string {
  try {
    return JSON.stringify(value) ?? '';
  } catch {
    return String(value);
  }
}

/** A text for any failure. */
export function formatterToString(error: unknown): string {
  if (typeof error === 'string') return error;
  if (!error) return 'error is undefined';
  if (!isRecord(error)) return String(error);
  const { code, message, data } = readServiceError(error);
  if (!message) return toJson(error);
  if (!code || isPlainlyTold(error)) return message;
  const localized = getTradeDependencyInstance().translateServerError(code as number | string, message, data);
  return getTradeDependencyInstance().tellRefusal(code as number | string, localized);
}
