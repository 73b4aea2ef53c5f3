import type { Account } from './accounts';
import type { Exchange } from './exchange';
import type { SignIn } from './signIns';

/** Tokens that a call must carry in its Authorization header, checked before its handler runs. */
export type TokenNeed =
  | 'none'
  | 'access'
  | 'spot'
  | 'trader'
  | 'spotOrTrader'
  | 'accessAndSpot'
  | 'accessAndSpotByPlace'
  | 'accessAndTrader'
  | 'full';

export interface Call {
  readonly method: string;
  /** Values of the `:name` pieces of the path. */
  readonly params: Readonly<Record<string, string>>;
  readonly query: Readonly<Record<string, string>>;
  readonly body: Readonly<Record<string, unknown>>;
  /** Body of the few calls that send a list. */
  readonly list: readonly unknown[];
  /** Body byte by byte, for files. */
  readonly bytes: Buffer;
  readonly headers: Readonly<Record<string, string>>;
  /** The signed-in user; a call without valid tokens never reaches a handler that needs them. */
  readonly account: Account;
  /** The sign-in that the call's tokens come from. */
  readonly signIn: SignIn;
}

export interface RouteOptions {
  tokens?: TokenNeed;
  /** Whether the Timestamp and Signature headers must fit the request. */
  signed?: boolean;
  /** Whether the handler's answer is the whole body, without an envelope. */
  plain?: boolean;
  /** Whether the app sends this call without the common query parameters. Plain files never need them. */
  bare?: boolean;
}

/** Answers a call: returns the envelope's `data` or a `Reply`, or throws a `Refusal`. */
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

/** Answer with headers or a status of its own, which few need. Bytes go out as they are. */
export class Reply {
  constructor(
    readonly data: unknown,
    readonly headers: Readonly<Record<string, string>> = {},
    readonly status = 200,
  ) {}
}

/**
 * Collects the calls of all services, which have one file each. Paths are whole:
 * `${servicePath('publicApiHost')}/timestamp/`.
 */
export interface Routes {
  get(path: string, handler: Handler, options?: RouteOptions): void;
  post(path: string, handler: Handler, options?: RouteOptions): void;
  put(path: string, handler: Handler, options?: RouteOptions): void;
  patch(path: string, handler: Handler, options?: RouteOptions): void;
  delete(path: string, handler: Handler, options?: RouteOptions): void;
}

/** A service adds its calls, and hooks itself into the exchange: see `Exchange`. */
export type Service = (routes: Routes, exchange: Exchange) => void;
