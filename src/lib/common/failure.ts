import type { AxiosError } from 'axios';
import { getTradeDependencyInstance } from './dependency';
import { isRecord } from './isRecord';

/** The one form in which every failed service call reaches its caller. It never holds headers, tokens or what was sent. */
export interface RequestFailure {
  /** The service's code, the HTTP status, or a text code of the HTTP client. */
  code: number | string;
  /** For people: the service's message, in their language where its code has a text, or a plain sentence. */
  message: string;
  /** The service's own words, or what went wrong on the way to it: for the log, and for rules that search it. */
  serverMessage: string;
  /** `data` of the refused envelope. */
  data?: unknown;
  /** The HTTP status, where the service gave a code of its own besides. */
  status?: number;
  /** Without host and query. */
  path: string;
}

export const TIME_OUT = 'ECONNABORTED';
export const NO_ANSWER = 'ERR_NETWORK';
/** Nothing has left the device, which had no connection. */
export const NOT_SENT = 'ERR_OFFLINE';
/** The service said that all is well, but not what it has to say. */
export const UNREADABLE_ANSWER = 3841;

/** The account client's own words for a request without an answer that it can use. */
export enum AccountFailure {
  noAnswer = -99900,
  timeOut = -99998,
  tooManyRequests = -99999,
}

const LOST: readonly unknown[] = [
  TIME_OUT,
  NO_ANSWER,
  UNREADABLE_ANSWER,
  AccountFailure.noAnswer,
  AccountFailure.timeOut,
];

/** Codes of requests that this side stops because a token is missing. */
export enum TradeHttpErrorCode {
  tokenUnAuthorized = -401,
  TradeUnAuthorized = -402,
  swapUnAuthorized = -403,
  traderUnAuthorized = -405,
}

/** Tells the HTTP client's own errors, as it marks them: it loads with the first request only. */
export const isHttpError = (failure: unknown): failure is AxiosError =>
  isRecord(failure) && failure.isAxiosError === true;

export const isRequestFailure = (value: unknown): value is RequestFailure =>
  isRecord(value) && 'code' in value && 'message' in value && 'path' in value;

/** Whether the message speaks for itself. A service's untranslated one stands beside its code, so that support can help. */
export const isPlainlyTold = (failure: unknown): failure is RequestFailure =>
  isRequestFailure(failure) && 'serverMessage' in failure && failure.message !== failure.serverMessage;

const NOT_REACHED = /network|time-?out/i;

const TIMED_OUT = 504;
/** The same as a service's own code, such as 50401800. All other codes that begin with 5 are refusals. */
const OWN_TIME_OUT = /^504\d{5}$/;

export function pathOf(url: string | undefined): string {
  return (url ?? '').replace(/^[a-z]+:\/\/[^/]*/i, '').replace(/[?#].*$/, '');
}

/** A refused envelope: its code and message, with the untranslated text that the HTTP client kept beside it. */
function fromEnvelope(body: Record<string, unknown>, url: string | undefined, status?: number): RequestFailure {
  const message = String(body.message ?? '');
  const sent = body.code ?? body.status;
  const code = typeof sent === 'number' || typeof sent === 'string' ? sent : UNREADABLE_ANSWER;
  const serverMessage = String(body.serverMessage ?? message);
  // The message of a service's own time-out is left untranslated: it is the name of a text, which people can't read.
  const isWorded = message && !(OWN_TIME_OUT.test(String(code)) && message === serverMessage);
  if (!isWorded) return ErrorGenerate.generateError(code, serverMessage, { url, data: body.data, status });
  return {
    code,
    message,
    serverMessage,
    data: body.data,
    status,
    path: pathOf(url),
  };
}

export const ErrorGenerate = {
  /** A failure that no service has worded. `words` are for the log; people read a plain sentence, or `extra.message`. */
  generateError(
    code: number | string,
    words: string,
    extra: { url?: string; data?: unknown; message?: string; status?: number } = {},
  ): RequestFailure {
    return {
      code,
      // Some are made before the app has any texts.
      get message() {
        return extra.message ?? getTradeDependencyInstance().tellFailure(NOT_REACHED.test(`${code} ${words}`), words);
      },
      serverMessage: words,
      data: extra.data,
      status: extra.status,
      path: pathOf(extra.url),
    };
  },

  /** Refused envelopes are recognised by a non-zero `code` or `status`. */
  envelopeError: (body: Record<string, unknown>, url: string | undefined): RequestFailure => fromEnvelope(body, url),

  formatterError(failure: unknown): RequestFailure {
    if (isRequestFailure(failure)) return failure;
    if (isHttpError(failure)) {
      const url = failure.config?.url;
      const body: unknown = failure.response?.data;
      const status = failure.response?.status;
      if (isRecord(body) && body.code) return fromEnvelope(body, url, status);
      // An answer that broke off after a good beginning is a lost one.
      const code = status && status < 300 ? NO_ANSWER : (status ?? failure.code ?? NO_ANSWER);
      return ErrorGenerate.generateError(code, failure.message, { url });
    }
    if (failure instanceof Error && !('code' in failure)) return ErrorGenerate.generateError(-1, failure.message);
    // Thrown by the app itself or by a kit of the phone, with or without a code.
    const { code = -1, message = failure, data }: Record<string, unknown> = isRecord(failure) ? failure : {};
    return fromEnvelope({ code, message, data }, undefined);
  },
};

/**
 * Whether a failed change may have been carried out all the same: its answer was lost, or the server broke, or stopped
 * waiting, while working on it. The screen then says so and reads again what is true; it must not offer to send the
 * change again.
 */
export function isOutcomeUnknown(failure: unknown): boolean {
  const { code, status } = ErrorGenerate.formatterError(failure);
  if (LOST.includes(code) || status === TIMED_OUT || OWN_TIME_OUT.test(String(code))) return true;
  return typeof code === 'number' && code >= 500 && code < 600;
}

/** Whether the device had no connection and kept the request: it can be sent as it is once there is one. */
export const isNotSent = (failure: unknown): boolean => ErrorGenerate.formatterError(failure).code === NOT_SENT;

/** Whether nobody has said anything about a question, for whoever goes on asking it. */
export const isUnanswered = (failure: unknown): boolean => isNotSent(failure) || isOutcomeUnknown(failure);

/** Whether a service never answered, however often the request itself was sent again. */
export function hasTimedOut(failure: unknown): boolean {
  const { code } = ErrorGenerate.formatterError(failure);
  return code === TIME_OUT || code === AccountFailure.timeOut;
}

/** What a log line may say of a failure. */
export function describeFailure(failure: unknown): string {
  const { code, serverMessage, path } = ErrorGenerate.formatterError(failure);
  return `${path} ${code} ${serverMessage}`.trim();
}
