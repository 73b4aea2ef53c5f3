import { randomBytes } from 'node:crypto';
import { HOUR } from '@/lib/common/durations';
import type { Account } from './accounts';
import type { Clock } from './clock';

export type TokenKind = 'access' | 'refresh' | 'spot' | 'swap' | 'trader';

/**
 * Lifetime of each kind of token. A token that was renewed stays good until its own end: the answer with the new token
 * may have been lost.
 */
export const TOKEN_LIFE_MS: Record<TokenKind, number> = {
  access: 2 * HOUR,
  refresh: 30 * 24 * HOUR,
  spot: HOUR,
  swap: HOUR,
  trader: HOUR,
};

export const isTokenKind = (text: string): text is TokenKind => text in TOKEN_LIFE_MS;

/** Result of a finished sign-in or sign-up; the app exchanges it for the account's tokens. */
interface Voucher {
  readonly account: Account;
  readonly device: Device;
  readonly expiresAt: number;
}

const VOUCHER_LIFE_MS = 5 * 60_000;

export interface Device {
  readonly clientId: string;
  readonly deviceId: string;
  readonly name: string;
}

/** Sign-in of one user on one device. All its tokens end with it. */
export interface SignIn {
  readonly id: string;
  readonly account: Account;
  readonly device: Device;
  readonly at: number;
}

export interface Token {
  readonly kind: TokenKind;
  readonly text: string;
  readonly signIn: SignIn;
  readonly expiresAt: number;
  /** Secret that signs requests made with a trading token. */
  readonly secret: string;
}

export class SignIns {
  private readonly running = new Set<SignIn>();
  private readonly tokens = new Map<string, Token>();
  private readonly vouchers = new Map<string, Voucher>();

  constructor(private readonly clock: Clock) {}

  open(account: Account, device: Device): SignIn {
    const signIn = { id: randomText(), account, device, at: this.clock.now() };
    this.running.add(signIn);
    account.devices.add(device.deviceId);
    return signIn;
  }

  vouchFor(account: Account, device: Device): string {
    const text = randomText();
    this.vouchers.set(text, { account, device, expiresAt: this.clock.now() + VOUCHER_LIFE_MS });
    return text;
  }

  /** Exchanges a voucher for a sign-in. It works again until it expires: the answer may have been lost. */
  redeem(text: string): SignIn | undefined {
    const voucher = this.vouchers.get(text);
    return voucher && voucher.expiresAt > this.clock.now() ? this.open(voucher.account, voucher.device) : undefined;
  }

  issue(kind: TokenKind, signIn: SignIn): Token {
    const expiresAt = this.clock.now() + TOKEN_LIFE_MS[kind];
    const token = { kind, text: randomText(), signIn, expiresAt, secret: randomText() };
    this.tokens.set(token.text, token);
    return token;
  }

  find(kind: TokenKind, text: string): Token | undefined {
    const token = this.tokens.get(text);
    return token && token.kind === kind && this.isGood(token) ? token : undefined;
  }

  /** The user of an access token, for connections that carry it in their address. */
  accountOf(accessToken: string): Account | undefined {
    return this.find('access', accessToken)?.signIn.account;
  }

  good(kind: TokenKind, signIn: SignIn): Token[] {
    return [...this.tokens.values()].filter(
      (token) => token.kind === kind && token.signIn === signIn && this.isGood(token),
    );
  }

  of(account: Account): SignIn[] {
    return [...this.running].filter((signIn) => signIn.account === account);
  }

  end(signIn: SignIn): void {
    this.running.delete(signIn);
    for (const token of this.tokens.values()) if (token.signIn === signIn) this.tokens.delete(token.text);
  }

  /** Ends a user's tokens of one kind before their time. The sign-in lasts. */
  refuse(kind: TokenKind, account: Account): void {
    for (const token of this.tokens.values()) {
      if (token.kind === kind && token.signIn.account === account) this.tokens.delete(token.text);
    }
  }

  /** Ends all sign-ins of a user, or all but one. */
  endAll(account: Account, except?: SignIn): void {
    for (const signIn of this.of(account)) if (signIn !== except) this.end(signIn);
  }

  clear(): void {
    this.running.clear();
    this.tokens.clear();
    this.vouchers.clear();
  }

  private isGood(token: Token): boolean {
    return this.running.has(token.signIn) && token.expiresAt > this.clock.now();
  }
}

export function randomText(): string {
  return randomBytes(16).toString('hex');
}
