import { ErrorGenerate } from '../common/failure';
import { isRecord } from '../common/isRecord';
import { now } from '../common/serverTime';
import { signInChanged, signInNumber } from '../common/signIn';
import { apiRequest } from './apiRequest';

export const QVAccountTokenUsage = { refresh: 'refresh', access: 'access' } as const;
export type QVAccountTokenUsage = (typeof QVAccountTokenUsage)[keyof typeof QVAccountTokenUsage];

export interface TokenRecord {
  use: QVAccountTokenUsage;
  token: string;
  /** Time at which the token expires, in seconds since the epoch; 0 when the service named none. */
  expireAt: number;
}

/** Storage of the tokens. It outlives the account client. */
export interface TokenStorage {
  setToken(usage: QVAccountTokenUsage, token: TokenRecord | null): void;
  getToken(usage: QVAccountTokenUsage): TokenRecord | null;
  /** Whether other code with the same storage is renewing the access token. */
  isAccessTokenRefreshLocked?(): boolean;
  setAccessTokenRefreshLock?(locked: boolean): void;
}

class MemoryTokenStorage implements TokenStorage {
  private readonly tokens: Partial<Record<QVAccountTokenUsage, TokenRecord | null>> = {};

  setToken(usage: QVAccountTokenUsage, token: TokenRecord | null): void {
    this.tokens[usage] = token;
  }

  getToken(usage: QVAccountTokenUsage): TokenRecord | null {
    return this.tokens[usage] ?? null;
  }
}

const ACCESS_MARGIN = 300;
const REFRESH_MARGIN = 7 * 24 * 3600;

const secondsLeft = ({ expireAt }: TokenRecord): number => expireAt - now() / 1000;

/** Reads a token from an answer; null when there is none. */
export function readToken(use: QVAccountTokenUsage, answer: unknown): TokenRecord | null {
  if (!isRecord(answer) || typeof answer.token !== 'string' || !answer.token) return null;
  return { use, token: answer.token, expireAt: Number(answer.expire_at ?? 0) };
}

interface Renewal {
  signIn: number;
  token: Promise<TokenRecord>;
}

/** Provides the access token and renews it in time. All callers share a running renewal. */
export class QVAccountTokenManager {
  shouldRefreshRefreshToken = true;
  private storage: TokenStorage = new MemoryTokenStorage();
  private renewal: Renewal | undefined;

  constructor(readonly host: string) {}

  /**
   * Number of the current sign-in. A renewal that began under an earlier number still answers its callers, but must not
   * change the tokens of the user who is signed in now.
   */
  get signIn(): number {
    return signInNumber();
  }

  get tokenStorage(): TokenStorage {
    return this.storage;
  }

  set tokenStorage(storage: TokenStorage) {
    // Without earlier tokens the app has just started: requests that already wait for the stored tokens belong to their
    // owner, and go on.
    if (this.storage.getToken(QVAccountTokenUsage.refresh)) this.forgetRenewal();
    this.storage = storage;
  }

  setAccessToken(token: TokenRecord | null): void {
    this.forgetRenewal();
    this.storage.setToken(QVAccountTokenUsage.access, token);
  }

  setRefreshToken(token: TokenRecord | null): void {
    this.forgetRenewal();
    this.storage.setToken(QVAccountTokenUsage.refresh, token);
  }

  /** Makes running renewals and requests invalid, because another user signs in, or the user signs out. */
  forgetRenewal(): void {
    signInChanged();
    this.renewal = undefined;
  }

  async getRefreshToken(): Promise<TokenRecord> {
    const held = this.storage.getToken(QVAccountTokenUsage.refresh);
    if (!held) throw ErrorGenerate.generateError(-1, 'not logged in');
    if (!this.shouldRefreshRefreshToken || secondsLeft(held) > REFRESH_MARGIN) return held;
    return this.renew(QVAccountTokenUsage.refresh, held, this.signIn);
  }

  /**
   * Answers the access token, renewed if needed. `force` asks for a new one even while the token seems good, because a
   * service has refused it.
   */
  async getAccessToken(force = false): Promise<TokenRecord> {
    const held = this.storage.getToken(QVAccountTokenUsage.access);
    if (held && !force && this.isGood(held)) return held;
    if (this.renewal) return this.renewal.token;
    if (held && this.storage.isAccessTokenRefreshLocked?.()) return held;
    return this.startRenewal().token;
  }

  private isGood(access: TokenRecord): boolean {
    const left = secondsLeft(access);
    if (left > ACCESS_MARGIN) return true;
    if (left <= 0 || this.shouldRefreshRefreshToken) return false;
    // Renewing would gain nothing: a new access token expires together with the refresh token, which doesn't last
    // longer than the current access token.
    const refresh = this.storage.getToken(QVAccountTokenUsage.refresh);
    return refresh !== null && refresh.expireAt <= access.expireAt;
  }

  private startRenewal(): Renewal {
    const signIn = this.signIn;
    const { storage } = this;
    storage.setAccessTokenRefreshLock?.(true);
    const token = this.renewAccessToken(signIn).finally(() => {
      storage.setAccessTokenRefreshLock?.(false);
      if (this.renewal?.signIn === signIn) this.renewal = undefined;
    });
    this.renewal = { signIn, token };
    return this.renewal;
  }

  private async renewAccessToken(signIn: number): Promise<TokenRecord> {
    return this.renew(QVAccountTokenUsage.access, await this.getRefreshToken(), signIn);
  }

  private async renew(use: QVAccountTokenUsage, refreshToken: TokenRecord, signIn: number): Promise<TokenRecord> {
    const path = `account/refresh_${use}_token`;
    const token = readToken(use, await apiRequest(this.host, path, { refresh_token: refreshToken.token }));
    if (!token) throw ErrorGenerate.generateError(-1, 'The service renewed no token', { url: `/${path}` });
    if (signIn === this.signIn) this.storage.setToken(use, token);
    return token;
  }
}
