import { derivePrivateKey, deriveVerifier, generateSalt } from 'secure-remote-password/client';
import type { KYC_RESULTS } from '@/lib/account/wireIdentity';

export interface Account {
  /** The services' `user_id`; it is also the name in the password proof. */
  readonly userId: string;
  /** Short number of the user, which people see. */
  readonly uid: string;
  /** Id of the user's key for the spot market: orders and bots carry it. */
  readonly keyId: string;
  readonly createdAt: number;
  /**
   * Edition of the service. Accounts that were made before there was a second one stay in the first until they move.
   */
  edition: 'v1' | 'v2';
  /** Time at which the account came from the first edition, in milliseconds since the epoch. */
  migratedAt?: number;
  /** E-mail address; empty when the user has none, like `phone`. */
  email: string;
  /** Phone number with "+" and the area code. */
  phone: string;
  /** Kind of address that the user signed up with, or has kept. */
  master: 'email' | 'phone';
  password: PasswordRecord;
  nickname: string;
  /** File of the profile picture at the avatar host; empty without one. */
  picture: string;
  /** The identity level that the user has passed. */
  kycLevel: KycLevel;
  /** Result of the newest identity check, where `kycLevel` doesn't tell it. */
  review?: IdentityReview;
  /** Ban on withdrawals until a time (ms). With `sparesDollars`, dollars can still be withdrawn. */
  restriction?: { readonly reason: string; readonly until: number; readonly sparesDollars: boolean };
  /**
   * Secret of the user's authenticator, in base32. `newAuthenticator` has the secret of an authenticator that is still
   * being added.
   */
  authenticator?: string;
  newAuthenticator?: string;
  /** Public key of the user's passkey, or of the key that their device guards, in PEM. */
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
  /** Reasons for the result, as codes that the app knows. */
  readonly reasons: readonly string[];
  /** Explanations that the reviewers wrote. */
  readonly details: readonly string[];
  /** State or province in two letters, as the documents name it. */
  readonly province?: string;
}

/** Data that the service keeps of a password: enough to check a proof, not to know the password. */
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

  /** Makes the ids of a new user. They exist before the account does: the first password proof needs them. */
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

  /** Account with an e-mail address or phone number, as people type it at sign-in. */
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

/**
 * Whether a bot, an order or another entry was made after the account's move to the second edition. Earlier entries
 * stay in the lists of the first edition.
 */
export const isSinceMove =
  ({ migratedAt = 0 }: Account) =>
  ({ createdAt }: { readonly createdAt: number }): boolean =>
    createdAt >= migratedAt;

/** Gives each e-mail address and phone number a single spelling. */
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
