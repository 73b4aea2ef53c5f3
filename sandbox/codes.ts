import { randomInt } from 'node:crypto';
import { MINUTE } from '@/lib/common/durations';
import type { Clock } from './clock';
import { Refusal } from './service';
import { randomText } from './signIns';

export type Channel = 'email' | 'sms' | 'voice';

/** Addresses at which a user can get codes. An absent one is empty. */
export interface Addresses {
  readonly email: string;
  readonly phone: string;
}

interface SentCode {
  readonly id: string;
  readonly address: string;
  /** Purpose of the code. The code is refused for any other purpose. */
  readonly usage: string;
  readonly code: string;
  readonly at: number;
  wrongTries: number;
}

export const CODE_WRONG = -4209;
export const CODE_EXPIRED = -4210;
const CODE_TOO_SOON = -4;

const RESEND_MS = MINUTE;
const LIFE_MS = 10 * 60_000;
const MOST_WRONG_TRIES = 5;

/** Verification codes by e-mail, SMS and voice call. */
export class Codes {
  private sent: SentCode[] = [];
  private readonly askers = new Map<string, Addresses>();

  constructor(
    private readonly clock: Clock,
    private readonly print: (line: string) => void,
  ) {}

  /** Sends a code that the user has asked for, but not within a minute of the last one. */
  send(channel: Channel, { email, phone }: Addresses, usage: string): string {
    const address = channel === 'email' ? email : phone;
    if (!address) throw new Refusal(-1, `There is no address for a code by ${channel}`);
    if (this.recent(address, usage)) throw new Refusal(CODE_TOO_SOON, 'A code was sent less than a minute ago');
    return this.deliver(address, usage);
  }

  /**
   * Sends the code that a step needs. A user who begins the step again within a minute keeps the code that they have.
   */
  sendFirst(address: string, usage: string): string {
    return this.recent(address, usage)?.id ?? this.deliver(address, usage);
  }

  check(id: string, address: string, usage: string, code: string): void {
    const sent = this.sent.find((each) => each.id === id && each.address === address && each.usage === usage);
    if (!sent || this.clock.now() - sent.at > LIFE_MS || sent.wrongTries >= MOST_WRONG_TRIES) {
      throw new Refusal(CODE_EXPIRED, 'The verification code has expired');
    }
    if (sent.code === code) return;
    sent.wrongTries += 1;
    throw new Refusal(CODE_WRONG, 'The verification code is wrong');
  }

  /** For tests and demos: the latest code for an address. */
  lastFor(address: string): string | undefined {
    return this.sent.findLast((each) => each.address === address)?.code;
  }

  /** Returns a token by which somebody who isn't signed in can ask for further codes. */
  allow(addresses: Addresses): string {
    const token = randomText();
    this.askers.set(token, addresses);
    return token;
  }

  askerOf(token: string): Addresses | undefined {
    return this.askers.get(token);
  }

  clear(): void {
    this.sent = [];
    this.askers.clear();
  }

  private recent(address: string, usage: string): SentCode | undefined {
    const last = this.sent.findLast((each) => each.address === address && each.usage === usage);
    return last && this.clock.now() - last.at < RESEND_MS ? last : undefined;
  }

  private deliver(address: string, usage: string): string {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    this.print(`Verification code for ${address}: ${code}`);
    const id = randomText();
    this.sent.push({ id, address, usage, code, at: this.clock.now(), wrongTries: 0 });
    return id;
  }
}
