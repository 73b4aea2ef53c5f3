import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Clock } from '../clock';
import type { Ledger } from './ledger';
import { HOUSE } from './matching';

/** Part of the fees of invited people that goes to whoever invited them. */
const SHARE = '0.2';
const PLACES = 8;

export interface Rebate {
  readonly at: number;
  readonly coin: string;
  readonly amount: SafeDecimal;
  /** Worth in US dollars when the rebate was paid. */
  readonly dollars: SafeDecimal;
}

interface Books {
  readonly clock: Clock;
  readonly ledger: Ledger;
  dollarPrice(coin: string): SafeDecimal;
  notePayment(userId: string, coin: string, amount: SafeDecimal): void;
}

/**
 * Who invited whom, and what that brings: at each full hour the house gives inviters a part of the past hour's fees.
 */
export class Rebates {
  private readonly inviters = new Map<string, string>();
  private readonly traders = new Set<string>();
  private readonly paid = new Map<string, Rebate[]>();
  /** Fees since the last full hour, by inviter and coin. */
  private fees = new Map<string, Map<string, SafeDecimal>>();

  constructor(private readonly books: Books) {}

  invite(userId: string, inviter: string): void {
    this.inviters.set(userId, inviter);
  }

  inviterOf(userId: string): string | undefined {
    return this.inviters.get(userId);
  }

  /** Ids of the people whom a user has invited, newest first. */
  friendsOf(userId: string): string[] {
    const all = [...this.inviters].filter(([, inviter]) => inviter === userId).map(([person]) => person);
    return all.reverse();
  }

  /** Number of people whom a user has invited, and how many of them have traded since. */
  invitedBy(userId: string): { people: number; traders: number } {
    const invited = this.friendsOf(userId);
    return { people: invited.length, traders: invited.filter((person) => this.traders.has(person)).length };
  }

  /** Rebates of a user, newest first. */
  of(userId: string): readonly Rebate[] {
    return this.paid.get(userId) ?? [];
  }

  noteFee(userId: string, coin: string, fee: SafeDecimal): void {
    const inviter = this.inviters.get(userId);
    if (inviter === undefined) return;
    const { clock } = this.books;
    this.traders.add(userId);
    if (this.fees.size === 0) clock.after(HOUR - (clock.now() % HOUR), () => this.pay());
    const fees = this.fees.get(inviter) ?? new Map<string, SafeDecimal>();
    this.fees.set(inviter, fees.set(coin, fee.add(fees.get(coin) ?? 0)));
  }

  private pay(): void {
    const { clock, ledger, dollarPrice, notePayment } = this.books;
    const fees = this.fees;
    this.fees = new Map();
    for (const [inviter, coins] of fees) {
      for (const [coin, fee] of coins) {
        const amount = fee.mul(SHARE).toDP(PLACES, SafeDecimal.ROUND_DOWN);
        if (amount.isZero()) continue;
        ledger.move(HOUSE, inviter, coin, amount);
        notePayment(inviter, coin, amount);
        const rebate = { at: clock.now(), coin, amount, dollars: dollarPrice(coin).mul(amount) };
        this.paid.set(inviter, [rebate, ...this.of(inviter)]);
      }
    }
  }
}
