import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FUND_REFUSALS, type WireDepositRecord, type WireInterest } from '@/lib/trade/wireDeposits';
import type { Clock } from '../clock';
import { Refusal } from '../service';
import type { Ledger } from './ledger';
import { HOUSE } from './matching';

/** Time before and after midnight UTC in which the fund settles and takes no orders. */
const SETTLING_MS = 15 * 60_000;
const CONFIRM_MS = 700;
const DECIMALS = 8;
const NOTHING = new SafeDecimal(0);

interface LentCoin {
  /** Interest for a day, a fraction. */
  readonly interest: string;
  /** Smallest amount that can be put in or taken out. */
  readonly least: string;
  /** Amount that the fund takes from everybody together. */
  readonly quota: string;
  /** Amount that people outside the sandbox have put in. */
  readonly others: string;
}

export const LENT_COINS: Readonly<Record<string, LentCoin>> = {
  USDT: { interest: '0.0002', least: '10', quota: '5000000', others: '3200000' },
  USDC: { interest: '0.00018', least: '10', quota: '2000000', others: '1100000' },
  BTC: { interest: '0.00004', least: '0.0001', quota: '50', others: '31.5' },
  ETH: { interest: '0.00006', least: '0.001', quota: '800', others: '455' },
  SOL: { interest: '0.00011', least: '0.1', quota: '20000', others: '20000' },
};

export type DepositType = WireDepositRecord['deposit_type'];

interface Sum {
  readonly userId: string;
  readonly coin: string;
  readonly amount: SafeDecimal;
}

type Kept<T> = T & { readonly userId: string };

/** Checks an order. Returns its fee, and the function that moves the coins. */
type Order = (sum: Sum) => { fee?: SafeDecimal; carryOut: () => void };

/**
 * Coins that users lend to the house. They earn interest from the midnight after they were lent; it waits beside them
 * until it is collected.
 */
export class Deposits {
  /** Orders of all users, newest first, like `interests`. */
  readonly records: Kept<WireDepositRecord>[] = [];
  readonly interests: Kept<WireInterest>[] = [];
  /** Ids of users whose orders take long, or fail. */
  readonly troubles = new Map<string, 'slow' | 'failing'>();
  private readonly fresh = new Map<string, SafeDecimal>();

  constructor(
    private readonly clock: Clock,
    private readonly ledger: Ledger,
    /** Name in the ledger of a user's lent coins. */
    private readonly accountOf: (userId: string) => string,
  ) {}

  total(userId: string, coin: string): SafeDecimal {
    return this.ledger.free(this.accountOf(userId), coin);
  }

  /** Part of a user's lent coins that earns nothing yet. */
  hold(userId: string, coin: string): SafeDecimal {
    return this.fresh.get(`${userId}/${coin}`) ?? NOTHING;
  }

  /** Interest that nobody has collected yet. */
  waiting(userId: string, coin: string): SafeDecimal {
    return this.ledger.held(this.accountOf(userId), coin);
  }

  /** Amount of a coin that the fund still takes. */
  room(coin: string): SafeDecimal {
    const { quota = 0, others = 0 } = LENT_COINS[coin] ?? {};
    const users = new Set(this.records.map(({ userId }) => userId));
    const lent = [...users].reduce((sum, userId) => sum.add(this.total(userId, coin)), new SafeDecimal(others));
    return SafeDecimal.max(0, new SafeDecimal(quota).sub(lent));
  }

  /** Carries out an order. An id that is already known is the same order, sent again: nothing happens. */
  order(type: DepositType, id: string, sum: Sum): void {
    const { userId, coin, amount } = sum;
    if (this.records.some((record) => record.userId === userId && record.client_deposit_id === id)) return;
    const sinceMidnight = this.clock.now() % DAY;
    if (sinceMidnight < SETTLING_MS || sinceMidnight > DAY - SETTLING_MS) {
      throw new Refusal(FUND_REFUSALS.closed, 'The fund is settling');
    }
    const { fee = NOTHING, carryOut } = this.orders[type](sum);
    if (this.records.length === 0) this.waitForMidnight();
    const record: Kept<WireDepositRecord> = {
      userId,
      coin,
      client_deposit_id: id,
      deposit_type: type,
      status: 'PROCESSING',
      create_time: this.clock.now(),
      amount: amount.toString(),
      fee: fee.toString(),
    };
    this.records.unshift(record);
    const trouble = this.troubles.get(userId);
    if (trouble === 'slow') carryOut();
    else if (trouble === 'failing') this.end(record, { status: 'FAILED', reason: 'The fund could not do this' });
    else {
      carryOut();
      this.end(record, { status: 'SUCCESS' });
    }
  }

  /** Ends a user's slow orders now. */
  hurry(userId: string): void {
    for (const record of this.records) {
      if (record.userId === userId && record.status === 'PROCESSING') this.end(record, { status: 'SUCCESS' });
    }
  }

  private readonly orders: Readonly<Record<DepositType, Order>> = {
    INVEST: ({ userId, coin, amount }) => {
      if (amount.gt(this.room(coin))) throw new Refusal(FUND_REFUSALS.tooMuch, `The fund is full: ${coin}`);
      if (this.ledger.free(userId, coin).lt(amount)) throw new Refusal(FUND_REFUSALS.amount, `Too little: ${coin}`);
      return {
        carryOut: () => {
          this.ledger.move(userId, this.accountOf(userId), coin, amount);
          this.fresh.set(`${userId}/${coin}`, this.hold(userId, coin).add(amount));
        },
      };
    },
    /** Coins that are taken back before they have earned cost a day's interest. */
    REDEEM: ({ userId, coin, amount }) => {
      const [total, hold] = [this.total(userId, coin), this.hold(userId, coin)];
      if (total.lt(amount)) throw new Refusal(FUND_REFUSALS.tooMuch, `Not enough lent: ${coin}`);
      const early = SafeDecimal.max(0, amount.sub(total.sub(hold)));
      const fee = early.mul(LENT_COINS[coin]?.interest).toDP(DECIMALS, SafeDecimal.ROUND_DOWN);
      return {
        fee,
        carryOut: () => {
          this.fresh.set(`${userId}/${coin}`, hold.sub(early));
          this.ledger.takeFee(this.accountOf(userId), coin, fee);
          this.ledger.move(this.accountOf(userId), userId, coin, amount.sub(fee));
        },
      };
    },
    COLLECT: ({ userId, coin, amount }) => {
      if (this.waiting(userId, coin).lt(amount)) throw new Refusal(FUND_REFUSALS.tooMuch, `Not enough earned: ${coin}`);
      return {
        carryOut: () => {
          this.ledger.moveHeld(this.accountOf(userId), userId, coin, amount);
          this.noteInterest('COLLECT', { userId, coin, amount });
        },
      };
    },
  };

  private end(record: WireDepositRecord, how: Pick<WireDepositRecord, 'status' | 'reason'>): void {
    this.clock.after(CONFIRM_MS, () => Object.assign(record, how, { confirm_time: this.clock.now() }));
  }

  private noteInterest(action: WireInterest['action'], { amount, ...sum }: Sum): void {
    this.interests.unshift({ ...sum, amount: amount.toString(), action, timestamp: this.clock.now() });
  }

  private waitForMidnight(): void {
    const now = this.clock.now();
    this.clock.after(DAY - (now % DAY), () => {
      for (const userId of new Set(this.records.map((record) => record.userId))) this.grant(userId);
      this.fresh.clear();
      this.waitForMidnight();
    });
  }

  private grant(userId: string): void {
    const account = this.accountOf(userId);
    for (const [coin, { interest }] of Object.entries(LENT_COINS)) {
      const earning = this.total(userId, coin).sub(this.hold(userId, coin));
      const amount = earning.mul(interest).toDP(DECIMALS, SafeDecimal.ROUND_DOWN);
      if (!amount.gt(0)) continue;
      this.ledger.move(HOUSE, account, coin, amount);
      this.ledger.hold(account, coin, amount);
      this.noteInterest('GRANT', { userId, coin, amount });
    }
  }
}
