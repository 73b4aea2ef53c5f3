import type { AxiosError } from 'axios';
import { getTradeDependencyInstance } from './dependency';
import { isRecord } from './isRecord';

/** Form of every failed service call. It never holds headers, tokens or the content of the request. */
export interface RequestFailure {
  /** The service's code, the HTTP status, or a word of the HTTP client. */
  code: number | string;
  /** Text for the user: the service's message, translated where its code has a text, or a plain sentence. */
  message: string;
  /**
   * Untranslated words of the service, or what went wrong on the way to it: for the log, and for rules that search
   * them.
   */
  serverMessage: string;
  /** `data` in the envelope of a refusal. */
  data?: unknown;
  /** HTTP status, where the service also gave a code of its own. */
  status?: number;
  /** Path of the request, without host and query. */
  path: string;
}

export const TIME_OUT = 'ECONNABORTED';
export const NO_ANSWER = 'ERR_NETWORK';
/** Code of a request that never left the device, because it had no connection. */
export const NOT_SENT = 'ERR_OFFLINE';
/** Code of an answer that reports success but can't be read. */
export const UNREADABLE_ANSWER = 3841;

/** The account client's own codes for requests without a usable answer. */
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

/** Codes of requests that the app doesn't send, because a token is missing. */
export enum TradeHttpErrorCode {
  tokenUnAuthorized = -401,
  TradeUnAuthorized = -402,
  swapUnAuthorized = -403,
  traderUnAuthorized = -405,
}

/**
 * Whether a failure comes from the HTTP client, judged by a mark on it: the client itself loads only with the first
 * request.
 */
export const isHttpError = (failure: unknown): failure is AxiosError =>
  isRecord(failure) && failure.isAxiosError === true;

export const isRequestFailure = (value: unknown): value is RequestFailure =>
  isRecord(value) && 'code' in value && 'message' in value && 'path' in value;

/**
 * Whether the message is enough for the user. An untranslated message is shown with its code, so that support can help.
 */
export const isPlainlyTold = (failure: unknown): failure is RequestFailure =>
  isRequestFailure(failure) && 'serverMessage' in failure && failure.message !== failure.serverMessage;

const NOT_REACHED = /network|time-?out/i;

const TIMED_OUT = 504;
/** Codes of services for a time-out, such as 50401800. All other long codes that begin with 5 are refusals. */
const OWN_TIME_OUT = /^504\d{5}$/;

export function pathOf(url: string | undefined): string {
  return (url ?? '').replace(/^[a-z]+:\/\/[^/]*/i, '').replace(/[?#].*$/, '');
}

/** Failure from the envelope of a refusal. The untranslated message was kept in it by the HTTP client. */
function fromEnvelope(body: Record<string, unknown>, url: string | undefined, status?: number): RequestFailure {
  const message = String(body.message ?? '');
  const sent = body.code ?? body.status;
  const code = typeof sent === 'number' || typeof sent === 'string' ? sent : UNREADABLE_ANSWER;
  const serverMessage = String(body.serverMessage ?? message);
  // The message of a service's own time-out is only the name of a text, which users can't read.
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
  /**
   * A failure without words of a service. `words` are for the log; the user reads a plain sentence, or `extra.message`.
   */
  generateError(
    code: number | string,
    words: string,
    extra: { url?: string; data?: unknown; message?: string; status?: number } = {},
  ): RequestFailure {
    return {
      code,
      // The text is made when it is read: some failures exist before the app has its texts.
      get message() {
        return extra.message ?? getTradeDependencyInstance().tellFailure(NOT_REACHED.test(`${code} ${words}`), words);
      },
      serverMessage: words,
      data: extra.data,
      status: extra.status,
      path: pathOf(extra.url),
    };
  },

  /** Failure from the envelope of a refusal, which has a `code` or `status` other than 0. */
  envelopeError: (body: Record<string, unknown>, url: string | undefined): RequestFailure => fromEnvelope(body, url),

  formatterError(failure: unknown): RequestFailure {
    if (isRequestFailure(failure)) return failure;
    if (isHttpError(failure)) {
      const url = failure.config?.url;
      const body: unknown = failure.response?.data;
      const status = failure.response?.status;
      if (isRecord(body) && body.code) return fromEnvelope(body, url, status);
      // An answer that began well and then broke off counts as lost.
      const code = status && status < 300 ? NO_ANSWER : (status ?? failure.code ?? NO_ANSWER);
      return ErrorGenerate.generateError(code, failure.message, { url });
    }
    if (failure instanceof Error && !('code' in failure)) return ErrorGenerate.generateError(-1, failure.message);
    // Other errors come from the app itself or from a part of the phone, with or without a code.
    const { code = -1, message = failure, data }: Record<string, unknown> = isRecord(failure) ? failure : {};
    return fromEnvelope({ code, message, data }, undefined);
  },
};

/**
 * Whether a failed change may have been carried out all the same: the answer was lost, or the server broke or stopped
 * waiting while working on it. The screen then says so and reads the current state; it must not offer to send the
 * change again.
 */
export function isOutcomeUnknown(failure: unknown): boolean {
  const { code, status } = ErrorGenerate.formatterError(failure);
  if (LOST.includes(code) || status === TIMED_OUT || OWN_TIME_OUT.test(String(code))) return true;
  return typeof code === 'number' && code >= 500 && code < 600;
}

/** Whether the device had no connection and kept the request: once there is one, the same request can be sent. */
export const isNotSent = (failure: unknown): boolean => ErrorGenerate.formatterError(failure).code === NOT_SENT;

/** Whether a question got no answer at all, so that it can be asked again. */
export const isUnanswered = (failure: unknown): boolean => isNotSent(failure) || isOutcomeUnknown(failure);

/** Whether a service didn't answer in time. A read has been repeated by then. */
export function hasTimedOut(failure: unknown): boolean {
  const { code } = ErrorGenerate.formatterError(failure);
  return code === TIME_OUT || code === AccountFailure.timeOut;
}

/** Text of a failure for the log. */
export function describeFailure(failure: unknown): string {
  const { code, serverMessage, path } = ErrorGenerate.formatterError(failure);
  return `${path} ${code} ${serverMessage}`.trim();
}
