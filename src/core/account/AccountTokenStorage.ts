import { defer, firstValueFrom, type Observable } from 'rxjs';
import type { QVAccountTokenUsage, TokenRecord, TokenStorage } from '@/lib/account/QVAccountTokenManager';
import { number, type Reader, recordOf, text } from '@/lib/common/readers';
import { secretStorage } from '@/platform/secretStorage';
import { Log } from '../log/Log';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

const KEY = LocalStorageKey.KEY_ACCOUNT_TOKEN;

export interface SignInSecrets {
  access: TokenRecord | null;
  refresh: TokenRecord | null;
  /** Text of the Cookie header that signs the user in on our own web pages. */
  sidCookie?: string;
}

const NONE: SignInSecrets = { access: null, refresh: null };

const storedToken = (use: QVAccountTokenUsage): Reader<TokenRecord> =>
  recordOf({ use: () => use, token: text, expireAt: number }, 'use', 'token', 'expireAt');

const readStored = recordOf({ access: storedToken('access'), refresh: storedToken('refresh'), sidCookie: text });

/** Moves the tokens of earlier versions, which kept them among the settings in plain text, to secure storage. */
async function takeOverPlainTokens(secret: string | null): Promise<string | null> {
  const plain = await firstValueFrom(LocalStorageManager.getItem(KEY));
  if (!plain) return secret;
  if (!secret) await secretStorage.setItem(KEY, plain);
  await LocalStorageManager.removeItem(KEY);
  return secret ?? plain;
}

async function readSecrets(): Promise<SignInSecrets> {
  try {
    const stored = await takeOverPlainTokens(await secretStorage.getItem(KEY));
    return stored ? { ...NONE, ...readStored(JSON.parse(stored)) } : NONE;
  } catch {
    Log.e('account', 'The stored sign-in could not be read');
    return NONE;
  }
}

/** The signed-in user's tokens and session cookie, in the phone's secure storage. */
export class AccountTokenStorage implements TokenStorage {
  private writing: Promise<void> = Promise.resolve();

  constructor(private secrets: SignInSecrets) {}

  static getTokenStorage(): Observable<AccountTokenStorage> {
    return defer(async () => new AccountTokenStorage(await readSecrets()));
  }

  getToken(usage: QVAccountTokenUsage): TokenRecord | null {
    return this.secrets[usage] ?? null;
  }

  setToken(usage: QVAccountTokenUsage, token: TokenRecord | null): void {
    this.change({ [usage]: token });
  }

  get all(): SignInSecrets {
    return this.secrets;
  }

  replaceAll(secrets: SignInSecrets = NONE): void {
    this.change({ sidCookie: undefined, ...secrets });
  }

  setSidCookie(sidCookie: string): void {
    this.change({ sidCookie });
  }

  /**
   * Changes the secrets and stores them. Writes run one after another, so that the last change is the one that stays.
   */
  private change(changed: Partial<SignInSecrets>): void {
    this.secrets = { ...this.secrets, ...changed };
    this.writing = this.writing
      .then(() => {
        const { access, refresh } = this.secrets;
        return access || refresh
          ? secretStorage.setItem(KEY, JSON.stringify(this.secrets))
          : secretStorage.removeItem(KEY);
      })
      .catch(() => Log.e('account', 'The sign-in could not be stored'));
  }
}
