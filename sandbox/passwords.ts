/*
 * Proves passwords by the SRP protocol: the server holds a salt and a verifier, and the password
 * itself never arrives. `prove` is a generator that hands out its step through `ask`, which
 * repeats it after each refusal. Wrong proofs are counted by account, across all sign-ins, and the
 * fifth locks it for half an hour.
 */
import { deriveSession, generateEphemeral } from 'secure-remote-password/server';
import type { Account, PasswordRecord } from './accounts';
import type { Clock } from './clock';
import { textField, UnfitField } from './fields';
import { decrypt } from './keys';
import { ask, type Steps } from './operations';
import { Refusal } from './service';

const PASSWORD_WRONG = -8209;
const SIGN_IN_LOCKED = -109907;

const MOST_WRONG_TRIES = 5;
const LOCK_MS = 30 * 60_000;

/** Form of a verifier: hexadecimal digits, and how many. */
const VERIFIER = /^[0-9a-f]{512}$/;

interface Tries {
  wrong: number;
  /**
   * Zero means that the account isn't locked.
   */
  lockedAt: number;
}

/** Checks passwords by their proofs, and locks an account after too many wrong ones. */
export class PasswordCheck {
  private readonly tries = new WeakMap<Account, Tries>();

  constructor(private readonly clock: Clock) {}

  *prove(account: Account, clientPublic: string): Steps<void> {
    this.refuseLocked(account);
    const { salt, verifier } = account.password;
    // Made once and kept for all tries of this sign-in: the client's proof is computed from the
    // public half sent in the step.
    const ephemeral = generateEphemeral(verifier);
    const step = {
      require: ['verify_password'],
      data: { user_id: account.userId, salt, srp_B: ephemeral.public },
    };
    yield* ask(step, (answer) => {
      // Checked again at each answer, since wrong tries here or in another sign-in may have locked
      // the account meanwhile.
      this.refuseLocked(account);
      try {
        const proof = textField(answer, 'client_M');
        deriveSession(ephemeral.secret, clientPublic, salt, account.userId, verifier, proof);
      } catch (error) {
        // A missing proof isn't counted as a try. It is no `Refusal` either, so `ask` passes it on
        // and the operation ends.
        throw error instanceof UnfitField ? error : this.countWrong(account);
      }
      this.tries.delete(account);
    });
  }

  unlock(account: Account): void {
    this.tries.delete(account);
  }

  /**
   * Returns the refusal for the caller to throw. The first wrong try leaves `un_used` at 4; the
   * fifth leaves 0 and adds a lock of 1800 seconds.
   */
  private countWrong(account: Account): Refusal {
    const tries = this.tries.get(account) ?? { wrong: 0, lockedAt: 0 };
    tries.wrong += 1;
    if (tries.wrong >= MOST_WRONG_TRIES) tries.lockedAt = this.clock.now();
    this.tries.set(account, tries);
    return new Refusal(PASSWORD_WRONG, 'The password is wrong', {
      un_used: MOST_WRONG_TRIES - tries.wrong,
      lock_start: toSeconds(tries.lockedAt),
      ...(tries.lockedAt ? { incr_ex: toSeconds(LOCK_MS) } : {}),
    });
  }

  private refuseLocked(account: Account): void {
    const lockedAt = this.tries.get(account)?.lockedAt;
    if (!lockedAt) return;
    const left = lockedAt + LOCK_MS - this.clock.now();
    // When the time is over the whole entry goes, so the count starts again from zero.
    if (left <= 0) this.tries.delete(account);
    else throw new Refusal(SIGN_IN_LOCKED, 'The account is locked for a while', { incr_ex: toSeconds(left) });
  }
}

/** Reads the verifier of a new password. The app makes it and sends it encrypted, in pieces that the key can take. */
export function readNewPassword(salt: string, secret: string): PasswordRecord {
  let verifier = '';
  try {
    // Assigned only after every piece is decrypted, so a failure can't leave half a verifier.
    verifier = secret
      .split('|||')
      .map((piece) => decrypt('account', piece))
      .join('');
  } catch {
    // The verifier stays empty, and is refused below.
  }
  if (!VERIFIER.test(verifier)) throw new Refusal(-1, 'The password verifier is not encrypted as agreed');
  return { salt, verifier };
}

export function toSeconds(ms: number): number {
  // Rounds up: 1 ms of a lock is still told as 1 second, not 0.
  return Math.ceil(ms / 1000);
}
