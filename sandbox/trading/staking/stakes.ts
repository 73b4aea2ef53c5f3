import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DONE, StakingOpType as Op, STAKING_REFUSALS } from '@/lib/earn/wireStaking';
import type { Clock } from '../../clock';
import { Refusal } from '../../service';
import type { Ledger } from '../ledger';
import { HOUSE } from '../matching';
import { dayRate, type StakingProduct, stakingProducts } from './products';

const DECIMALS = 8;
const UNKNOWN = -1;
const NOTHING = new SafeDecimal(0);
/** Part of the amount that is lost if the stake is redeemed a whole term early. */
const PENALTY = 0.005;
const UNDER_WAY = 'pending';

/** Smallest penalty for redeeming early, in the coin. */
export const LEAST_PENALTY = '0.0001';

export interface Stake {
  readonly id: string;
  readonly userId: string;
  readonly product: StakingProduct;
  readonly amount: SafeDecimal;
  readonly at: number;
  /** Time from which the stake earns. It stops at `end`, if there is one. */
  readonly start: number;
  readonly end?: number;
  /** Id of the stake that this one continues. */
  readonly parent?: string;
  repeats: boolean;
  earned: SafeDecimal;
}

/** Something that happened to a stake, or to what it earned. */
export interface Operation {
  readonly id: string;
  readonly userId: string;
  readonly product: StakingProduct;
  readonly amount: SafeDecimal;
  readonly at: number;
  type: Op;
  status: string;
}

type Wanted = Pick<Stake, 'userId' | 'product' | 'amount' | 'repeats'>;

interface Books {
  readonly clock: Clock;
  readonly ledger: Ledger;
  /** Name in the ledger of a user's staked coins. */
  readonly pocketOf: (userId: string) => string;
}

const midnightAfter = (time: number): number => time - (time % DAY) + DAY;

/** Staked coins. At the end of each day, at 00:00 UTC, the day's interest is paid, and terms end. */
export class Stakes {
  readonly products: readonly StakingProduct[];
  /** Operations of all users, newest first. The stakes in `active` have the same order. */
  readonly operations: Operation[] = [];
  private active: Stake[] = [];
  private readonly unclaimed = new Map<string, SafeDecimal>();
  private readonly done = new Set<string>();
  private made = 0;
  private isWatching = false;

  constructor(private readonly books: Books) {
    this.products = stakingProducts(books.clock.now());
  }

  of(userId: string): readonly Stake[] {
    return this.active.filter((stake) => stake.userId === userId);
  }

  find(userId: string, id: string): Stake {
    const found = this.of(userId).find((stake) => stake.id === id);
    if (!found) throw new Refusal(UNKNOWN, `There is no stake ${id}`);
    return found;
  }

  operationsOf(userId: string, product?: StakingProduct): readonly Operation[] {
    return this.operations.filter((each) => each.userId === userId && (!product || each.product === product));
  }

  /** Amount that a user has staked in a product, with what is on its way back. */
  total(userId: string, product: StakingProduct): SafeDecimal {
    const staked = this.of(userId).filter((stake) => stake.product === product);
    const leaving = this.operationsOf(userId, product).filter(({ type }) => type === Op.UNDER_REDEEM);
    return SafeDecimal.sum([...staked, ...leaving].map(({ amount }) => amount));
  }

  unclaimedOf(userId: string, product: StakingProduct): SafeDecimal {
    return this.unclaimed.get(`${userId}/${product.id}`) ?? NOTHING;
  }

  /** Amount that the present day will have earned at its end. */
  expected(userId: string, product: StakingProduct): SafeDecimal {
    const today = midnightAfter(this.now()) - DAY;
    const staked = this.of(userId).filter((stake) => stake.product === product);
    return SafeDecimal.sum(staked.map((stake) => earningOf(stake, today)));
  }

  /** Amount that the user can still put into a product. */
  room(userId: string, product: StakingProduct): SafeDecimal {
    return product.isSoldOut
      ? NOTHING
      : SafeDecimal.max(0, new SafeDecimal(product.most).sub(this.total(userId, product)));
  }

  /** Cost of redeeming a stake now. */
  penalty({ amount, product, end = 0 }: Stake): SafeDecimal {
    const daysLeft = Math.ceil((end - this.now()) / DAY);
    if (daysLeft <= 0) return NOTHING;
    const share = new SafeDecimal(PENALTY).mul(Math.min(daysLeft, product.days)).div(product.days);
    return SafeDecimal.max(LEAST_PENALTY, amount.mul(share).toDP(DECIMALS, SafeDecimal.ROUND_DOWN));
  }

  stake(id: string, wanted: Wanted): void {
    this.once(id, () => {
      const { userId, product, amount } = wanted;
      const { ledger, pocketOf } = this.books;
      if (ledger.free(userId, product.coin).lt(amount)) {
        throw new Refusal(STAKING_REFUSALS.balance, `Not enough balance: ${product.coin}`);
      }
      if (amount.gt(this.room(userId, product))) throw new Refusal(UNKNOWN, 'Not enough is left of this product');
      this.watchDays();
      ledger.move(userId, pocketOf(userId), product.coin, amount);
      this.begin(Op.STAKE, { ...wanted, start: midnightAfter(this.now()) });
    });
  }

  /** Redeems all of a stake, less its penalty. The coins arrive a day later. */
  redeem(id: string, { userId, stake }: { userId: string; stake: () => Stake }): void {
    this.once(id, () => {
      const redeemed = stake();
      const { clock, ledger, pocketOf } = this.books;
      const { coin } = redeemed.product;
      const fee = this.penalty(redeemed);
      const amount = redeemed.amount.sub(fee);
      ledger.takeFee(pocketOf(userId), coin, fee);
      this.active = this.active.filter((other) => other !== redeemed);
      const operation = this.note(Op.UNDER_REDEEM, redeemed, amount, UNDER_WAY);
      clock.after(DAY, () => {
        ledger.move(pocketOf(userId), userId, coin, amount);
        Object.assign(operation, { type: Op.UNSTAKE, status: DONE });
      });
    });
  }

  claim(id: string, { userId, product, amount }: Pick<Stake, 'userId' | 'product' | 'amount'>): void {
    this.once(id, () => {
      const left = this.unclaimedOf(userId, product).sub(amount);
      if (left.lt(0) || !amount.gt(0)) throw new Refusal(UNKNOWN, 'So much has not been earned');
      this.books.ledger.move(this.books.pocketOf(userId), userId, product.coin, amount);
      this.unclaimed.set(`${userId}/${product.id}`, left);
      this.note(Op.CLAIM_PROFIT, { userId, product }, amount);
    });
  }

  renew(stake: Stake, repeats: boolean): void {
    if (!stake.end || stake.end <= this.now()) {
      throw new Refusal(STAKING_REFUSALS.renewal, 'The renewal of this stake cannot be changed');
    }
    stake.repeats = repeats;
  }

  private now(): number {
    return this.books.clock.now();
  }

  /** Does an operation once. An id that is already known is the same request, sent again: nothing happens. */
  private once(id: string, work: () => void): void {
    if (this.done.has(id)) return;
    work();
    this.done.add(id);
  }

  private begin(type: Op, { start, ...wanted }: Wanted & Pick<Stake, 'start' | 'parent'>): void {
    const { days } = wanted.product;
    const stake: Stake = {
      ...wanted,
      id: `stake${++this.made}`,
      at: this.now(),
      start,
      end: days > 0 ? start + days * DAY : undefined,
      earned: NOTHING,
    };
    this.active.unshift(stake);
    this.note(type, stake, stake.amount);
  }

  private note(
    type: Op,
    { userId, product }: Pick<Stake, 'userId' | 'product'>,
    amount: SafeDecimal,
    status = DONE,
  ): Operation {
    const id = `operation${this.operations.length + 1}`;
    const operation = { id, userId, product, amount, at: this.now(), type, status };
    this.operations.unshift(operation);
    return operation;
  }

  private watchDays(): void {
    if (this.isWatching) return;
    this.isWatching = true;
    const next = () => {
      this.books.clock.after(midnightAfter(this.now()) - this.now(), () => {
        this.endDay();
        next();
      });
    };
    next();
  }

  private endDay(): void {
    const { ledger, pocketOf } = this.books;
    for (const stake of [...this.active].reverse()) {
      const { userId, product, end, repeats } = stake;
      const amount = earningOf(stake, this.now() - DAY);
      if (amount.gt(0)) {
        ledger.move(HOUSE, pocketOf(userId), product.coin, amount);
        stake.earned = stake.earned.add(amount);
        this.unclaimed.set(`${userId}/${product.id}`, this.unclaimedOf(userId, product).add(amount));
        this.note(Op.ISSUE_PROFIT, stake, amount);
      }
      if (end === undefined || end > this.now() || !repeats) continue;
      this.active = this.active.filter((other) => other !== stake);
      this.begin(Op.RESTAKE, { userId, product, amount: stake.amount, repeats, start: end, parent: stake.id });
    }
  }
}

/** Interest of a stake for the day that begins at `day`. */
function earningOf({ amount, product, start, end = Number.POSITIVE_INFINITY }: Stake, day: number): SafeDecimal {
  if (day < start || day >= end) return NOTHING;
  return amount.mul(dayRate(product, day)).toDP(DECIMALS, SafeDecimal.ROUND_DOWN);
}
