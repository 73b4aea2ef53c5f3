import { nextBuyAt } from '@/lib/bot-trading/recurringBuy/wireBuyTimes';
import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { EnhancedAipHistoryItemType } from '@/lib/trade/wireCopyBots';
import { OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import { HOUSE } from '../../matching';
import type { Order } from '../../orders';
import { type BotCalls, type BotDesk, type BotOrigin, type BotTransfer, type CloseWish, UNKNOWN_BOT } from '../Bot';
import { NOTHING, STEP_MS, TimedBot } from '../timed/TimedBot';
import { expectRunning } from '../transfers';
import { type BuyRules, refuseLittle, STAKED_COINS } from './buyRules';
import { recurringBuyCalls } from './recurringBuyCalls';
import { recurringBuyData } from './recurringBuyData';

const { plan, invest, overPriceLimit, balanceNotEnough } = EnhancedAipHistoryItemType;
const HOURS_A_YEAR = 365 * 24;
/** Interest of an hour is little. */
const INTEREST_DECIMALS = 12;

/** A buy, or why there was none. */
interface BuyRecord {
  readonly at: number;
  readonly type: EnhancedAipHistoryItemType;
  readonly amount: SafeDecimal;
  readonly price: SafeDecimal;
}

interface Interest {
  readonly at: number;
  readonly amount: SafeDecimal;
}

/** Takes the same sum from its owner at every due time, and buys with it. What it has bought can earn interest. */
export class RecurringBuy extends TimedBot {
  /** All oldest first. */
  readonly buys: BuyRecord[] = [];
  readonly interests: Interest[] = [];
  readonly changes: (Partial<BuyRules> & { readonly at: number })[] = [];
  /** Of the buys that were planned: they set the times of all others. */
  firstBuyAt = 0;
  protected override readonly endsAsTaker = true;
  private stopInterest = () => {};

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    public rules: BuyRules,
    /** 0 when it begins at once. */
    readonly startAt = 0,
    readonly stakes = false,
  ) {
    super(desk, origin, market);
    this.start();
    if (stakes) this.earn();
  }

  get calls(): BotCalls {
    return recurringBuyCalls(this);
  }

  get interestRate(): string {
    return (this.stakes && STAKED_COINS[this.market.base.code]) || '0';
  }

  /** All that it has spent. */
  cost(): SafeDecimal {
    return this.orders.reduce((sum, { cost, fee }) => sum.add(cost).add(fee), NOTHING);
  }

  pause(): void {
    expectRunning(this);
    this.go(OrderInnerStatus.pausing);
    this.next(STEP_MS, () => this.go(OrderInnerStatus.paused));
  }

  resume(): void {
    if (this.step !== OrderInnerStatus.paused) throw new Refusal(UNKNOWN_BOT, 'The bot is not paused');
    this.go(OrderInnerStatus.resuming);
    this.next(STEP_MS, () => this.waitForNext());
  }

  change(change: Partial<BuyRules>): void {
    this.expectOpen();
    this.rules = { ...this.rules, ...change };
    // Each line of the record tells one thing.
    for (const [name, value] of Object.entries(change)) this.changes.push({ at: this.now(), [name]: value });
    if (change.interval && this.step === OrderInnerStatus.running) this.waitForNext();
    else this.desk.changed(this);
  }

  /** Whatever the price is. */
  buyOnce(amount: SafeDecimal): BotTransfer {
    this.expectOpen();
    refuseLittle(this.market, amount);
    return this.transfer(TransferType.investment, 'in', this.market.quote.code, amount, () => {
      this.buy(amount, invest);
      this.desk.changed(this);
    });
  }

  override close(wish: CloseWish): void {
    super.close(wish);
    this.stopInterest();
  }

  protected begin(): void {
    if (this.startAt > this.now()) {
      this.go(OrderInnerStatus.conditionLock);
      this.next(this.startAt - this.now(), () => this.buyNow());
    } else if (this.firstBuyAt) this.waitForNext();
    else this.buyNow();
  }

  protected data(): object {
    return recurringBuyData(this);
  }

  /** As exactly as the record has it: the app works out the next buy from there. */
  protected timeToTell(): number {
    return this.now();
  }

  private expectOpen(): void {
    if (this.status !== OrderExternalStatus.open) throw new Refusal(UNKNOWN_BOT, 'The bot has ended');
  }

  private buyNow(): void {
    const { perVolume, priceLimit } = this.rules;
    const { market, origin, desk } = this;
    const ask = market.tick.mul(desk.matching.levels(market, 'sell')[0]?.price ?? desk.matching.price(market));
    if (priceLimit.gt(0) && ask.gt(priceLimit)) this.write(overPriceLimit, NOTHING, ask);
    else if (desk.ledger.free(origin.userId, market.quote.code).lt(perVolume))
      this.write(balanceNotEnough, NOTHING, ask);
    else if (this.buy(perVolume, plan)) this.firstBuyAt ||= this.timeToTell();
    this.waitForNext();
  }

  private waitForNext(): void {
    const { createdAt, startAt, firstBuyAt } = this;
    const due = nextBuyAt({ interval: this.rules.interval, firstBuyAt, startAt, createdAt }, this.now());
    this.next(due - this.now(), () => this.buyNow());
    this.go(OrderInnerStatus.running);
  }

  private buy(spending: SafeDecimal, type: EnhancedAipHistoryItemType): Order | undefined {
    const { quote, lot } = this.market;
    this.bringIn({ [quote.code]: spending });
    const order = this.trade({ side: 'buy', spending }, type);
    // Less than another step of the base coin costs.
    this.giveBack(quote.code, this.has(quote.code));
    if (order) {
      const amount = lot.mul(order.filled);
      this.write(type, amount, order.cost.div(amount));
      this.noteMoment();
    }
    return order;
  }

  private write(type: EnhancedAipHistoryItemType, amount: SafeDecimal, price: SafeDecimal): void {
    this.buys.push({ at: this.now(), type, amount, price });
  }

  /** Interest comes at every full hour, also while the bot is paused. */
  private earn(): void {
    const { clock, ledger } = this.desk;
    this.stopInterest = clock.after(HOUR - (this.now() % HOUR), () => {
      const { code } = this.market.base;
      const amount = this.has(code)
        .mul(this.interestRate)
        .div(HOURS_A_YEAR)
        .toDP(INTEREST_DECIMALS, SafeDecimal.ROUND_DOWN);
      if (amount.gt(0)) {
        ledger.move(HOUSE, this.origin.id, code, amount);
        this.interests.push({ at: this.now(), amount });
        this.noteMoment();
        this.desk.changed(this);
      }
      this.earn();
    });
  }
}
