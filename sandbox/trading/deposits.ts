import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireDepositRecord, WireInterest } from '@/lib/trade/wireDeposits';
import type { Clock } from '../clock';
import { Refusal } from '../service';
import { NOT_ENOUGH_BALANCE } from './bots/Bot';
import type { Ledger } from './ledger';
import { HOUSE } from './matching';

const DAY_MS = 86_400_000;
const CONFIRM_MS = 1500;
const DECIMALS = 8;
const NOTHING = new SafeDecimal(0);

/** Interest a day, and the least that can be lent. */
export const LENT_COINS: Readonly<Record<string, { interest: string; least: string }>> = {
  USDT: { interest: '0.0002', least: '10' },
  USDC: { interest: '0.00018', least: '10' },
  BTC: { interest: '0.00004', least: '0.0001' },
  ETH: { interest: '0.00006', least: '0.001' },
};

interface Sum {
  readonly userId: string;
  readonly coin: string;
  readonly amount: SafeDecimal;
}

type Kept<T> = T & { readonly userId: string };

/** Coins that users lend to the house. What was lent in the course of a day earns from its end on. */
export class Deposits {
  /** Newest first, like `interests`. */
  readonly records: Kept<WireDepositRecord>[] = [];
  readonly interests: Kept<WireInterest>[] = [];
  private readonly fresh = new Map<string, SafeDecimal>();

  constructor(
    private readonly clock: Clock,
    private readonly ledger: Ledger,
    /** Its name in the ledger. */
    private readonly accountOf: (userId: string) => string,
  ) {}

  total(userId: string, coin: string): SafeDecimal {
    return this.ledger.free(this.accountOf(userId), coin);
  }

  /** The part that earns nothing yet. */
  hold(userId: string, coin: string): SafeDecimal {
    return this.fresh.get(`${userId}/${coin}`) ?? NOTHING;
  }

  invest(id: string, { userId, coin, amount }: Sum): void {
    if (this.isKnown(id)) return;
    if (this.ledger.free(userId, coin).lt(amount)) throw new Refusal(NOT_ENOUGH_BALANCE, `Not enough balance: ${coin}`);
    if (this.interests.length === 0 && this.records.length === 0) this.waitForMidnight();
    this.ledger.move(userId, this.accountOf(userId), coin, amount);
    this.fresh.set(`${userId}/${coin}`, this.hold(userId, coin).add(amount));
    this.note(id, 'INVEST', { userId, coin, amount });
  }

  /** What is taken back before it has earned costs a day's interest. */
  redeem(id: string, { userId, coin, amount }: Sum): void {
    if (this.isKnown(id)) return;
    const [total, hold] = [this.total(userId, coin), this.hold(userId, coin)];
    if (total.lt(amount)) throw new Refusal(NOT_ENOUGH_BALANCE, `Not enough lent: ${coin}`);
    const early = SafeDecimal.max(0, amount.sub(total.sub(hold)));
    const fee = early.mul(LENT_COINS[coin]?.interest).toDP(DECIMALS, SafeDecimal.ROUND_DOWN);
    this.fresh.set(`${userId}/${coin}`, hold.sub(early));
    this.ledger.takeFee(this.accountOf(userId), coin, fee);
    this.ledger.move(this.accountOf(userId), userId, coin, amount.sub(fee));
    this.note(id, 'REDEEM', { userId, coin, amount }, fee);
  }

  /** An operation that is asked for again is the same one. */
  private isKnown(id: string): boolean {
    return this.records.some((record) => record.client_deposit_id === id);
  }

  private note(id: string, type: WireDepositRecord['deposit_type'], { amount, ...sum }: Sum, fee = NOTHING): void {
    const record: Kept<WireDepositRecord> = {
      ...sum,
      client_deposit_id: id,
      deposit_type: type,
      status: 'PROCESSING',
      create_time: this.clock.now(),
      amount: amount.toString(),
      fee: fee.toString(),
    };
    this.records.unshift(record);
    this.clock.after(CONFIRM_MS, () => Object.assign(record, { status: 'SUCCESS', confirm_time: this.clock.now() }));
  }

  private waitForMidnight(): void {
    const now = this.clock.now();
    this.clock.after(DAY_MS - (now % DAY_MS), () => {
      for (const userId of new Set(this.records.map((record) => record.userId))) this.grant(userId);
      this.fresh.clear();
      this.waitForMidnight();
    });
  }

  private grant(userId: string): void {
    for (const [coin, { interest }] of Object.entries(LENT_COINS)) {
      const earning = this.total(userId, coin).sub(this.hold(userId, coin));
      const amount = earning.mul(interest).toDP(DECIMALS, SafeDecimal.ROUND_DOWN);
      if (!amount.gt(0)) continue;
      this.ledger.move(HOUSE, userId, coin, amount);
      const timestamp = this.clock.now();
      this.interests.unshift({ userId, coin, amount: amount.toString(), action: 'GRANT', timestamp });
    }
  }
}
