import { MINUTE } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import { FsaTaskType, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import { lastFundingRate, nextFundingTime } from '../../funding';
import type { Market } from '../../markets';
import { BAD_AMOUNT, type BotDesk, type BotOrigin, type BotTransfer, type CloseWish, UNKNOWN_BOT } from '../Bot';
import { arbitrageCalls } from './arbitrageCalls';
import { type GapLimits, gapOf } from './gap';
import { counted, HedgedBot } from './HedgedBot';
import { Leg } from './Leg';

export const STEP_MS = 1000;
/** Number of parts in which a position is built or given up, one after the other. */
const PARTS = 4;
/** Largest rest that is left untraded, as a fraction of one part. */
const LEFT_ALONE = '0.01';
const LONGEST_LOOK_MS = MINUTE;
const PARTS_OF_WAIT = 60;
const NOTHING = new SafeDecimal(0);
const OPENING_STEPS: readonly OrderInnerStatus[] = [
  OrderInnerStatus.prepare,
  OrderInnerStatus.lockCurrency,
  OrderInnerStatus.openPosition,
];

/** A change of a bot's position that is under way. */
export interface Task {
  readonly type?: FsaTaskType;
  readonly isOpening: boolean;
  /**
   * Size of the whole change; `left` is the part that isn't done yet. Both are money to invest, or an amount of
   * contracts to buy back.
   */
  readonly total: SafeDecimal;
  left: SafeDecimal;
  /** Figures of the bot before the change. */
  readonly before: { readonly investment: SafeDecimal; readonly contracts: SafeDecimal; readonly fees: SafeDecimal };
  readonly traded: { readonly coins: Leg; readonly contracts: Leg };
  /** Called after the last part, or when the change is ended early. */
  end: () => void;
}

/**
 * Arbitrage bot: buys a coin and sells the same amount by contract. The coin's price then doesn't matter, and the bot
 * earns the funding fees. Except to lower its leverage, it changes its position only while the gap between the two
 * prices is within its limits.
 */
export abstract class ArbitrageBot extends HedgedBot {
  readonly calls = arbitrageCalls(this);
  task?: Task;
  /** Time at which the price gap went beyond its limit, in milliseconds; 0 while the gap is right. */
  private waitsSince = 0;
  private callOffFunding = () => {};

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    contract: Market,
    investment: SafeDecimal,
    public limits: GapLimits,
  ) {
    super(desk, origin, market, contract, investment);
    this.bringIn({ [market.quote.code]: investment });
    this.awaitFunding();
    this.next(STEP_MS, () => {
      this.enter(FSAIncomeType.openPosition, investment);
      this.go(OrderInnerStatus.lockCurrency);
      this.next(STEP_MS, () => this.open());
    });
  }

  /**
   * Smallest amount that can be taken out of the position, in coins; in dollars for contracts that are counted in
   * dollars.
   */
  abstract readonly leastReduction: SafeDecimal;
  /** Funding fees that the user may take out now, in the margin coin. */
  abstract readonly profitLeft: SafeDecimal;
  abstract takeProfit(amount: SafeDecimal): BotTransfer;
  /** Part of new money that has to be put to work: see `Task.total`. */
  protected abstract workOf(money: SafeDecimal): SafeDecimal;
  /** Money of the part of a change that wasn't carried out. */
  protected abstract moneyOf(work: SafeDecimal): SafeDecimal;
  /** Buys coins and sells contracts. Answers the part of `work` that was done; 0 where it is too small to trade. */
  protected abstract build(work: SafeDecimal): SafeDecimal;
  /** Sells coins and buys contracts back. Answers the amount of contracts. */
  protected abstract giveUp(contracts: SafeDecimal): SafeDecimal;
  /** Funding fee at this rate, in the margin coin. */
  protected abstract fundingAt(rate: number): SafeDecimal;

  get isOpening(): boolean {
    return OPENING_STEPS.includes(this.step);
  }

  /** Margin that the contracts don't need. */
  get freeMargin(): SafeDecimal {
    return NOTHING;
  }

  moveMargin(_direction: BotTransfer['direction'], _amount: SafeDecimal): BotTransfer {
    throw new Refusal(UNKNOWN_BOT, `${this.origin.type} bots have no margin beside their coins`);
  }

  setAutoSettlement(_isWanted: boolean): void {
    throw new Refusal(UNKNOWN_BOT, `${this.origin.type} bots are paid in the coin that was invested`);
  }

  changeLimits(limits: Partial<GapLimits>): void {
    this.limits = { ...this.limits, ...limits };
    this.desk.changed(this);
    if (!this.waitsSince || !this.task) return;
    this.waitsSince = 0;
    this.work(this.task);
  }

  invest(amount: SafeDecimal, coin: string): BotTransfer {
    if (this.workOf(amount).isZero()) throw new Refusal(BAD_AMOUNT, 'That is too little for a contract');
    return this.transfer(TransferType.investment, 'in', coin, amount, () => {
      this.takeIn(amount, coin);
      const task = this.begin(true, this.workOf(amount), FsaTaskType.addPosition);
      this.investment = this.investment.add(amount);
      task.end = () => {
        const isUntouched = task.left.eq(task.total);
        const rest = this.payOut(isUntouched ? amount : counted(this.moneyOf(task.left)), coin);
        this.investment = this.investment.sub(rest);
        this.enter(FSAIncomeType.addPosition, amount.sub(rest));
        this.enterFees(task);
        this.runOn();
      };
      this.goAdding(false);
      this.next(STEP_MS, () => {
        this.goAdding(true);
        this.work(task);
      });
    });
  }

  /**
   * Pays out the part of the investment that stands behind these contracts. `coin` may name the coin that is sold for
   * it.
   */
  takeOut(coin: string, contracts: SafeDecimal): BotTransfer {
    const { base, quote } = this.market;
    return this.transfer(TransferType.investment, 'out', coin, contracts, () => {
      const task = this.begin(false, contracts, FsaTaskType.reducePosition);
      task.end = () => {
        this.goReducing(true);
        this.next(STEP_MS, () => {
          const paid = this.payOut(this.owed(), coin === base.code ? quote.code : coin);
          // The payment and its fees belong to the investment before this change, so they are entered first.
          this.enter(FSAIncomeType.reducePosition, NOTHING.sub(paid));
          this.enterFees(task);
          this.investment = this.investment.sub(paid);
          this.runOn();
        });
      };
      this.goReducing(false);
      this.work(task);
    });
  }

  /** Ends a change of the position early. A bot that was still opening its position is closed. */
  interrupt(): void {
    const { task } = this;
    if (this.isOpening) this.close({ reason: OrderClosedReason.userCancel });
    else if (task?.type === FsaTaskType.addPosition || task?.type === FsaTaskType.reducePosition) {
      this.next(0, () => task.end());
    } else throw new Refusal(UNKNOWN_BOT, 'There is nothing to interrupt');
  }

  close(wish: CloseWish): void {
    this.startClosing(wish);
    this.go(OrderInnerStatus.closePosition);
    // A change of the position that this stop interrupts has cost fees so far.
    if (this.task) this.enterFees(this.task);
    const task = this.begin(false, this.contracts.amount);
    task.end = () => this.unlock(task);
    this.work(task);
  }

  /** Money that is due to the user while the position is being reduced. */
  protected owed(): SafeDecimal {
    const { task } = this;
    if (task?.type !== FsaTaskType.reducePosition) return NOTHING;
    return counted(task.before.investment.mul(task.total.sub(task.left)).div(task.before.contracts));
  }

  protected goAdding(_isTrading: boolean): void {
    this.go(OrderInnerStatus.addPosition);
  }

  protected goReducing(_isPaying: boolean): void {
    this.go(OrderInnerStatus.reducePosition);
  }

  /** Lets the bot run on with its position, after a change. */
  protected runOn(): void {
    this.task = undefined;
    this.remember();
    this.go(OrderInnerStatus.running);
  }

  protected begin(isOpening: boolean, total: SafeDecimal, type?: FsaTaskType): Task {
    this.waitsSince = 0;
    const fees = this.fees.coins.add(this.fees.contracts);
    const before = { investment: this.investment, contracts: this.contracts.amount, fees };
    const traded = { coins: new Leg(), contracts: new Leg() };
    this.task = { type, isOpening, total, left: total, before, traded, end: () => {} };
    return this.task;
  }

  /**
   * Trades one part each second while the price gap is within its limits. The longer it is outside, the less often the
   * bot checks it.
   */
  protected work(task: Task, isRightNow = () => this.isGapRight(task.isOpening)): void {
    const waited = this.waitsSince ? this.now() - this.waitsSince : 0;
    this.next(Math.min(LONGEST_LOOK_MS, Math.max(STEP_MS, waited / PARTS_OF_WAIT)), () => {
      const isWaiting = task.left.gt(0) && !isRightNow();
      this.waitsSince = isWaiting ? this.waitsSince || this.now() : 0;
      if (task.left.gt(0) && !isWaiting) this.workPart(task);
      if (task.left.gt(0)) this.work(task, isRightNow);
      else task.end();
    });
  }

  /** Fees since the change began, as a negative amount. */
  protected feesSince({ before }: Task): SafeDecimal {
    return before.fees.sub(this.fees.coins).sub(this.fees.contracts);
  }

  private enterFees(task: Task): void {
    const type = task.isOpening ? FSAIncomeType.addPositionFee : FSAIncomeType.reducePositionFee;
    this.enter(type, this.feesSince(task));
  }

  /** Sells what is left, before the bot hands over its money. */
  protected sellRest(): void {}

  private workPart(task: Task): void {
    const part = task.total.div(PARTS);
    const wanted = SafeDecimal.min(part, task.left);
    const done = task.isOpening ? this.build(wanted) : this.giveUp(wanted);
    task.left = SafeDecimal.max(0, task.left.sub(done));
    // A rest that is too small for a trade stays as margin.
    if (task.isOpening && (done.isZero() || task.left.lt(part.mul(LEFT_ALONE)))) task.left = NOTHING;
    this.remember();
    this.desk.changed(this);
  }

  private isGapRight(isOpening: boolean): boolean {
    const gap = gapOf(this.desk, this.market, this.contract, isOpening);
    return isOpening ? gap.gte(this.limits.open) : gap.lte(this.limits.close);
  }

  private open(): void {
    this.go(OrderInnerStatus.openPosition);
    const task = this.begin(true, this.workOf(this.investment));
    task.end = () => {
      this.enterFees(task);
      this.runOn();
    };
    this.work(task);
  }

  private awaitFunding(): void {
    const wait = nextFundingTime(this.now() / 1000) - this.now();
    this.callOffFunding = this.desk.clock.after(wait, () => {
      this.awaitFunding();
      this.takeFunding();
    });
  }

  private takeFunding(): void {
    if (this.contracts.amount.isZero()) return;
    const rate = lastFundingRate(this.contract, this.now() / 1000);
    const paid = this.settle(this.fundingAt(rate));
    this.funding = this.funding.add(paid);
    this.enter(FSAIncomeType.fundingFee, paid, { coin: this.marginCoin, rate });
    this.remember();
    this.desk.changed(this);
  }

  private unlock(task: Task): void {
    this.task = undefined;
    this.callOffFunding();
    this.enterFees(task);
    this.sellRest();
    this.closing = { price: this.price, contractPrice: this.contractPrice, worth: this.worth() };
    this.remember();
    this.go(OrderInnerStatus.unlockCurrency);
    this.next(STEP_MS, () => {
      this.go(OrderInnerStatus.retrieveData);
      this.next(STEP_MS, () => {
        const { base, quote } = this.market;
        for (const { code: coin } of [quote, base]) {
          this.enter(FSAIncomeType.closePosition, NOTHING.sub(this.has(coin)), { coin });
        }
        this.endClosing();
      });
    });
  }
}
