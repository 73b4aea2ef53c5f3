import type { Account } from './accounts';

/** Which tokens a call must carry in its Authorization header, checked before its handler runs. */
export type TokenNeed = 'none' | 'access' | 'spot' | 'trader' | 'accessAndSpot' | 'accessAndTrader' | 'full';

export interface Call {
  readonly method: string;
  /** Values of the `:name` pieces of the path. */
  readonly params: Readonly<Record<string, string>>;
  readonly query: Readonly<Record<string, string>>;
  readonly body: Readonly<Record<string, unknown>>;
  readonly headers: Readonly<Record<string, string>>;
  /** The signed-in user; a call without valid tokens never reaches a handler that needs them. */
  readonly account: Account;
}

export interface RouteOptions {
  tokens?: TokenNeed;
  /** The Timestamp and Signature headers must fit the request. */
  signed?: boolean;
  /** The handler's answer is the whole body: no envelope. */
  plain?: boolean;
}

/** A handler answers the envelope's `data`, or throws a Refusal. */
export type Handler = (call: Call) => unknown;

/** An answer with a non-zero code, as the services refuse things. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: unknown,
  ) {
    super(message);
  }
}

/** Where the services, one file each, put their calls. Paths are whole: `${servicePath('publicApiHost')}/timestamp/`. */
export interface Routes {
  get(path: string, handler: Handler, options?: RouteOptions): void;
  post(path: string, handler: Handler, options?: RouteOptions): void;
  put(path: string, handler: Handler, options?: RouteOptions): void;
  delete(path: string, handler: Handler, options?: RouteOptions): void;
}
