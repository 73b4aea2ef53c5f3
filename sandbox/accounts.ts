import { derivePrivateKey, deriveVerifier, generateSalt } from 'secure-remote-password/client';
import type { KYC_RESULTS } from '@/lib/account/wireIdentity';

export interface Account {
  /** The services' `user_id`; it is also the name in the password proof. */
  readonly userId: string;
  /** The short number that people see. */
  readonly uid: string;
  /** Id of the user's key for the spot market: orders and bots carry it. */
  readonly keyId: string;
  readonly createdAt: number;
  /** Of the service: accounts that were made before there was a second one stay in the first until they move. */
  edition: 'v1' | 'v2';
  /** When it came from the first edition. */
  migratedAt?: number;
  /** Empty when the user has none, like `phone`. */
  email: string;
  /** With "+" and the area code. */
  phone: string;
  /** Which of the two the user signed up with, or has kept. */
  master: 'email' | 'phone';
  password: PasswordRecord;
  nickname: string;
  /** A file at the avatar host; empty without one. */
  picture: string;
  /** The identity level that the user has passed. */
  kycLevel: KycLevel;
  /** What became of the newest identity check, where `kycLevel` doesn't tell it. */
  review?: IdentityReview;
  /** Nothing can be withdrawn until then (ms). */
  restriction?: { readonly reason: string; readonly until: number; readonly sparesDollars: boolean };
  /** Secrets in base32: of the bound authenticator, and of one that is being bound. */
  authenticator?: string;
  newAuthenticator?: string;
  /** In PEM: of the user's passkey, or of the one that their device guards. */
  publicKey?: string;
  /** Apple and Google identities that sign in as this user. */
  readonly identities: Set<string>;
  /** Devices that have signed in. A new one is asked for a code, except with `anyDevice`. */
  readonly devices: Set<string>;
  anyDevice: boolean;
}

export type KycLevel = 0 | 1 | 2;

export interface IdentityReview {
  readonly level: 1 | 2;
  readonly result: (typeof KYC_RESULTS)[number];
  /** Codes that the app knows. */
  readonly reasons: readonly string[];
  /** What the reviewers wrote. */
  readonly details: readonly string[];
  /** Two letters, as the documents name it. */
  readonly province?: string;
}

/** What the service keeps of a password: enough to check a proof, not to know the password. */
export interface PasswordRecord {
  readonly salt: string;
  readonly verifier: string;
}

export type NewAccount = Pick<Account, 'email' | 'phone' | 'master' | 'password'> &
  Partial<Pick<Account, 'kycLevel' | 'authenticator' | 'anyDevice'>>;

export interface UserNumber {
  readonly userId: string;
  readonly uid: string;
}

const FIRST_UID = 20_480_001;

export class Accounts {
  private list: Account[] = [];
  private numbers = 0;

  /** A user's ids exist before the account does: the first password proof needs them. */
  nextNumber(): UserNumber {
    const uid = String(FIRST_UID + this.numbers++);
    return { userId: `u${uid}`, uid };
  }

  add(number: UserNumber, createdAt: number, account: NewAccount): Account {
    const added: Account = {
      ...number,
      keyId: `k${number.uid}`,
      createdAt,
      nickname: '',
      picture: '',
      kycLevel: 0,
      anyDevice: false,
      edition: 'v2',
      devices: new Set(),
      identities: new Set(),
      ...account,
    };
    this.list.push(added);
    return added;
  }

  remove(account: Account): void {
    this.list = this.list.filter((other) => other !== account);
  }

  byId(userId: string): Account | undefined {
    return this.list.find((account) => account.userId === userId);
  }

  /** By e-mail address or phone number, as people type them at sign-in. */
  byName(name: string): Account | undefined {
    const wanted = accountName(name);
    if (!wanted) return undefined;
    return this.list.find((account) => account.email === wanted || account.phone === wanted);
  }

  all(): readonly Account[] {
    return this.list;
  }

  clear(): void {
    this.list = [];
    this.numbers = 0;
  }
}

/** What an account had in the first edition stays in the lists there. */
export const isSinceMove =
  ({ migratedAt = 0 }: Account) =>
  ({ createdAt }: { readonly createdAt: number }): boolean =>
    createdAt >= migratedAt;

/** One spelling for each address and number. */
export function accountName(text: string): string {
  return text.replace(/\s/g, '').toLowerCase();
}

export function isEmail(name: string): boolean {
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(name);
}

export function isPhone(name: string): boolean {
  return /^\+\d{8,15}$/.test(name);
}

export function recordPassword(userId: string, password: string): PasswordRecord {
  const salt = generateSalt();
  return { salt, verifier: deriveVerifier(derivePrivateKey(salt, userId, password)) };
}

export const isPasswordOf = ({ userId, password }: Account, text: string): boolean =>
  deriveVerifier(derivePrivateKey(password.salt, userId, text)) === password.verifier;
