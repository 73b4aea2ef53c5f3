/*
 * Turns a received request and its route into an answer. The common query parameters are checked
 * first, then the tokens, and only then does the handler run. What it returns is wrapped in an
 * envelope of code, message and data, unless the route is plain. Whatever is thrown on the way
 * ends here as an envelope too, even on plain routes.
 */
import { authorize } from './authorize';
import type { Exchange } from './exchange';
import { isRecord, UnfitField } from './fields';
import { type ReceivedRequest, readJson } from './receive';
import type { Route } from './router';
import { type Call, Refusal, Reply } from './service';
import type { SignIn } from './signIns';

export interface Answer {
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: string | Buffer;
  /** Code of the envelope, or the HTTP status when that tells the failure. */
  readonly code: number;
}

const COMMON_PARAMS = ['client_id', 'device_id', 'app_ver'];
const BAD_REQUEST = -1;
const JSON_TYPE = { 'content-type': 'application/json' };

export async function answerCall(exchange: Exchange, request: ReceivedRequest, route: Route): Promise<Answer> {
  const { options, handler } = route;
  try {
    if (!options.plain && !options.bare) checkCommonParams(request);
    const signIn = authorize(exchange, request, options);
    const result = await exchange.clock.inOneMoment(() => handler(readCall(request, route, signIn)));
    const reply = result instanceof Reply ? result : new Reply(result);
    if (options.plain) return plainAnswer(reply);
    return envelope(0, 'success', reply.data ?? {}, reply.status, reply.headers);
  } catch (error) {
    // Refusals keep HTTP status 200, and only the code in the envelope tells the failure. Other
    // errors become a 500.
    if (error instanceof Refusal) return envelope(error.code, error.message, error.data ?? null);
    if (error instanceof UnfitField) return envelope(BAD_REQUEST, error.message, null);
    console.error(`${request.method} ${request.path} failed in the sandbox:`, error);
    return envelope(500, 'The sandbox has a fault: see its console', null, 500);
  }
}

/** The services write null for an empty list. */
const nullWhenEmpty = (_name: string, field: unknown): unknown =>
  Array.isArray(field) && field.length === 0 ? null : field;

/**
 * Empty lists become null at any depth: `{ items: [] }` is written as `{"items":null}`.
 */
export function envelope(code: number, message: string, data: unknown, status = 200, headers = {}): Answer {
  const body = JSON.stringify({ code, message, data }, nullWhenEmpty);
  return { status, headers: { ...JSON_TYPE, ...headers }, body, code };
}

/**
 * Writes the body without an envelope, and empty lists stay lists. Without a code, status 200
 * gives 0 and 404 gives 404.
 */
export function jsonAnswer(body: unknown, status = 200, code = status === 200 ? 0 : status, headers = {}): Answer {
  return { status, headers: { ...JSON_TYPE, ...headers }, body: JSON.stringify(body), code };
}

/**
 * Bytes go out unchanged, with no content type but the one in the reply's headers.
 */
function plainAnswer({ data, headers, status }: Reply): Answer {
  if (!Buffer.isBuffer(data)) return jsonAnswer(data, status, undefined, headers);
  return { status, headers, body: data, code: status === 200 ? 0 : status };
}

function checkCommonParams({ query }: ReceivedRequest): void {
  // An empty value counts as missing.
  const missing = COMMON_PARAMS.filter((name) => !query[name]);
  if (missing.length) throw new Refusal(BAD_REQUEST, `The query lacks ${missing.join(', ')}`);
}

function readCall(request: ReceivedRequest, { params }: Route, signIn: SignIn | undefined): Call {
  const body = readJson(request.text);
  const { method, query, headers, bytes } = request;
  return {
    bytes,
    method,
    params,
    query,
    headers,
    body: isRecord(body) ? body : {},
    list: Array.isArray(body) ? body : [],
    // Throws only when read, so routes without tokens work as long as their handlers leave it
    // alone. Spreading a call reads it too.
    get signIn() {
      if (!signIn) throw new Error('This route asks for no tokens, so it has no user');
      return signIn;
    },
    get account() {
      return this.signIn.account;
    },
  };
}
