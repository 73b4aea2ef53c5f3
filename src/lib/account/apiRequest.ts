import { defer, firstValueFrom } from 'rxjs';
import { bearer } from '../common/authHeaders';
import { getTradeDependencyInstance } from '../common/dependency';
import {
  AccountFailure,
  ErrorGenerate,
  isHttpError,
  isRequestFailure,
  type RequestFailure,
  TIME_OUT,
} from '../common/failure';
import { isRecord } from '../common/isRecord';
import { loadHttpClient } from '../common/loadHttpClient';
import { withGoodTokens } from '../common/refusedTokens';
import { signInNumber } from '../common/signIn';
import { ANSWER_REFUSED } from '../common/wireRefusals';
import { QVAccountConfig } from './config';
import type { Ephemeral } from './passwordProof';
import type { Answering, Step, StepAnswer, StepData, StepHandler } from './steps';

export interface StepContext {
  /** Key pair for the proof of the password, made before the first request, which contains its public half. */
  clientEphemeral?: Ephemeral;
}

/** Operations in which the user can answer a step again. */
const REPLAYABLE =
  /(register_v2|login_v3|bind_v2|bind_v3|request_reset_otp_v2|forget_password_v2|account_bind|close_user|reset_security_account|bind_biometric_keys|third_account\/auth|third_account\/bind|\/bind_passkey|\/unbind_passkey)$/;

/**
 * Operation that ends the user's sign-in. Sent again after a lost answer, it would fail as if the sign-in had ended
 * elsewhere.
 */
const SENT_ONCE = /close_user$/;

/** Most repetitions of an answer that the user didn't type: once refused, it would be refused forever. */
const MOST_UNATTENDED_REPLAYS = 3;

/**
 * Runs one operation of the account service from the first request to the result. Until the service is satisfied it
 * answers with steps, which the handler answers in turn.
 */
export async function apiRequest<Result = unknown>(
  host: string,
  path: string,
  firstBody: object = {},
  context: StepContext = {},
  handler?: StepHandler,
  accessToken?: () => Promise<string>,
): Promise<Result> {
  const url = `${host}/${path}`;
  const signIn = signInNumber();
  const known: StepData = {};
  const lang = 'lang' in firstBody ? firstBody.lang : undefined;
  let body: StepAnswer = { ...firstBody, version: '2.0' };
  let sessionId: unknown;
  let replayable: Step | undefined;
  let replays = 0;
  let answering: Answering = {};

  for (;;) {
    const envelope = await post(url, sessionId ? { ...body, session_id: sessionId } : body, signIn, accessToken);
    let step: Step;
    if (envelope.code === 0) {
      const answer = readStep(envelope.data);
      if (answer.session_id) {
        if (sessionId && sessionId !== answer.session_id) throw failure(-1, 'seesion_id not matched', url);
        sessionId = answer.session_id;
      }
      if (answer.done) return answer.data as Result;
      step = { require: answer.require, data: answer.data };
      if (REPLAYABLE.test(path)) replayable = step;
    } else {
      const refusal = ErrorGenerate.envelopeError(envelope, url);
      replays = answering.unattended ? replays + 1 : 0;
      if (!replayable || !isAnswerRefused(refusal) || replays > MOST_UNATTENDED_REPLAYS) throw refusal;
      step = { ...replayable, verify_failed: refusal };
    }

    Object.assign(known, step.data);
    if (lang !== undefined) step.data.lang = String(lang);
    const answer = await ask(step, handler, url);
    answering = answer.how;
    body = await withoutPassword(answer.given, step.require, known, context);
  }
}

const failure = (code: AccountFailure | -1, message: string, url: string): RequestFailure =>
  ErrorGenerate.generateError(code, message, { url });

function isAnswerRefused({ code, serverMessage }: RequestFailure): boolean {
  return ANSWER_REFUSED.includes(Number(code)) && !serverMessage.startsWith('session not existed');
}

interface ServiceStep {
  session_id?: unknown;
  done: boolean;
  require: string[];
  data: StepData;
}

function readStep(data: unknown): ServiceStep {
  const step = isRecord(data) ? data : {};
  return {
    session_id: step.session_id,
    done: step.done === true,
    require: Array.isArray(step.require) ? step.require.map(String) : [],
    data: isRecord(step.data) ? step.data : {},
  };
}

function ask(
  step: Step,
  handler: StepHandler | undefined,
  url: string,
): Promise<{ given: StepAnswer; how: Answering }> {
  return new Promise((resolve, reject) => {
    if (handler) handler(step, (given, how = {}) => resolve({ given, how }), reject);
    else reject(failure(-1, `Nobody can answer what the service asks: ${step.require.join(', ')}`, url));
  });
}

/**
 * Replaces the password in an answer, because a password never leaves the device: the service gets a proof of it or,
 * for a new password, the data with which to check later proofs.
 */
async function withoutPassword(
  given: StepAnswer,
  wanted: readonly string[],
  known: StepData,
  { clientEphemeral }: StepContext,
): Promise<StepAnswer> {
  if (!('password' in given)) return given;
  const { password, ...answer } = given;
  const text = String(password ?? '');
  if (wanted.includes('verify_password') && clientEphemeral) {
    const { provePassword } = await import('./passwordProof');
    return { ...answer, client_M: provePassword(text, clientEphemeral, known) };
  }
  if (wanted.includes('password_secret')) {
    const { encryptNewPassword } = await import('./passwordProof');
    const { key, key_ver } = known;
    const password_secret = encryptNewPassword(text, known, key ?? QVAccountConfig.RSAPublicKey);
    return { ...answer, password_secret, ...(key ? { key_ver } : {}) };
  }
  return answer;
}

type Envelope = Record<string, unknown>;

async function post(url: string, data: object, signIn: number, accessToken?: () => Promise<string>): Promise<Envelope> {
  const repeatable = !SENT_ONCE.test(url);
  const config = {
    method: 'POST',
    url,
    data,
    // The service recognizes a repeated request by its time, so sending it twice does no harm.
    params: { ts: Date.now(), ...getTradeDependencyInstance().getRunTimeHost().commonParam },
    repeatable,
  };
  const attempt = defer(async () => {
    const token = accessToken && (await accessToken());
    const httpClient = await loadHttpClient();
    // An operation that one user started never changes the next user's account.
    if (token && signIn !== signInNumber()) throw failure(-1, 'Its sign-in has ended', url);
    const headers = { 'Content-Type': 'application/json', ...(token && { Authorization: bearer(token) }) };
    const send = () => httpClient.request<unknown>({ ...config, headers, signIn });
    return send().catch((error) => {
      if (!repeatable || !isTimeOut(error)) throw error;
      QVAccountConfig.log(`timeout try again: ${url}`);
      return send();
    });
  });
  const body = await firstValueFrom(accessToken ? withGoodTokens(attempt) : attempt).then(
    (answer) => answer.data,
    (error) => refusedBody(error, url),
  );
  if (isRecord(body) && 'code' in body) return body;
  throw failure(AccountFailure.noAnswer, `unexpected response: ${typeof body === 'string' ? body : ''}`, url);
}

const isTimeOut = (error: unknown): boolean => isHttpError(error) && error.code === TIME_OUT;

/** Body of a refusal that came with an HTTP status. Other failures get codes of this client. */
function refusedBody(error: unknown, url: string): unknown {
  if (!isHttpError(error)) throw isRequestFailure(error) ? error : failure(-1, String(error), url);
  const { response, message } = error;
  if (!response) {
    if (isTimeOut(error)) throw failure(AccountFailure.timeOut, message, url);
    throw failure(AccountFailure.noAnswer, `unexpected response: ${message}`, url);
  }
  const { status, statusText, data } = response;
  if (status === 403) throw failure(AccountFailure.tooManyRequests, 'too many requests', url);
  if (status < 403 && data) return data;
  throw failure(AccountFailure.noAnswer, `status:${status} statusText:${statusText} message:${message}`, url);
}
