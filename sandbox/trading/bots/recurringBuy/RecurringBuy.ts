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
/** Interest is paid every hour, so its amounts are very small. */
const INTEREST_DECIMALS = 12;

/** A buy, or the reason why a planned buy was left out. */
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

/**
 * Recurring buy: takes the same amount from the user at regular times, and buys a coin with it. The coins can earn
 * interest.
 */
export class RecurringBuy extends TimedBot {
  /** Buys, the oldest first. `interests` and `changes` have the same order. */
  readonly buys: BuyRecord[] = [];
  readonly interests: Interest[] = [];
  readonly changes: (Partial<BuyRules> & { readonly at: number })[] = [];
  /** Time of the first planned buy. All later ones follow at whole intervals from it. */
  firstBuyAt = 0;
  protected override readonly endsAsTaker = true;
  private stopInterest = () => {};

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    public rules: BuyRules,
    /** Time of the start; 0 for a bot that starts at once. */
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

  /** All money that the bot has spent. */
  cost(): SafeDecimal {
    return SafeDecimal.sum(this.orders.flatMap(({ cost, fee }) => [cost, fee]));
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
    // Each record of a change covers a single setting.
    for (const [name, value] of Object.entries(change)) this.changes.push({ at: this.now(), [name]: value });
    if (change.interval && this.step === OrderInnerStatus.running) this.waitForNext();
    else this.desk.changed(this);
  }

  /** Buys once for this amount, at any price. */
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

  /** Present time, as exactly as the bot's record has it: the app works out the next buy from the recorded one. */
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
    // Gives back the rest, which is too little for another amount step of the base coin.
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

  /** Pays interest at every full hour, even while the bot is paused. */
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
