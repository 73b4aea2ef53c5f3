import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { BotOrderCloseModel, TransferType } from '@/lib/trade/wireBotSettings';
import { MartingaleRoundStatus, RoundInvestmentChange } from '@/lib/trade/wireMartingale';
import { OrderClosedReason, OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import type { Order } from '../../orders';
import { BAD_AMOUNT, type BotDesk, type BotOrigin, type BotTransfer, type CloseWish } from '../Bot';
import { PairBot } from '../PairBot';
import { StopWatch } from '../StopWatch';
import { investedPart } from '../transfers';
import { martingaleCalls } from './martingaleCalls';
import { martingaleData } from './martingaleData';
import {
  AFTER_A_WHILE,
  IMMEDIATELY,
  leastInvestment,
  type MartingalePlan,
  type PriceRange,
  type Stops,
} from './martingalePlan';
import { Round } from './Round';

const STEP_MS = 300;
const PAUSE_MS = 1000;
const NOT_IN_THIS_STATE = { same: -30_013, none: -30_014 };
const OUTSIDE_RANGE = -60_013;
const NOTHING = new SafeDecimal(0);
const ONE = new SafeDecimal(1);

export interface Closing {
  readonly price: SafeDecimal;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  /** Amount of the base coin before the last sale. */
  readonly baseBefore: SafeDecimal;
  readonly isSold: boolean;
}

/** Martingale bot: buys while the price falls, sells above the average price of its buys, and starts again. */
export class MartingaleBot extends PairBot {
  readonly calls = martingaleCalls(this);
  readonly initial: { readonly base: SafeDecimal; readonly quote: SafeDecimal };
  /** Rounds of the bot, the oldest first. The last one runs or waits for its signal. */
  readonly rounds: Round[] = [];
  /** Profit of all complete rounds, with the part that the user has taken out. */
  earned = NOTHING;
  triggeredAt = 0;
  closing?: Closing;
  /** Signal of an indicator that the bot waits for; empty while it waits for none. */
  awaits = '';
  /** True while the next round waits for the price to come into its range. */
  private isWaitingForPrice = false;
  private readonly stopWatch: StopWatch;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    readonly plan: MartingalePlan,
    private investment: SafeDecimal,
    public range: PriceRange,
    public stops: Stops,
  ) {
    super(desk, origin, [market]);
    this.stopWatch = new StopWatch(desk, market);
    this.initial = { base: NOTHING, quote: investment };
    this.bringIn({ [market.quote.code]: investment });
    this.next(STEP_MS, () => this.lock());
  }

  get round(): Round | undefined {
    return this.rounds.at(-1);
  }

  /** Smallest investment whose orders the market accepts. */
  get least(): SafeDecimal {
    return leastInvestment(this.market, this.plan, this.desk.matching.price(this.market));
  }

  override waiting(): Order[] {
    return this.round?.waiting() ?? [];
  }

  get placed(): number {
    return this.rounds.reduce((sum, { orders }) => sum + orders.length, 0);
  }

  cost(): SafeDecimal {
    return this.investment;
  }

  /** Called when an indicator gives a signal. Answers whether the bot has waited for it. */
  hear(signal: string): boolean {
    if (!this.awaits || this.awaits !== signal) return false;
    this.awaits = '';
    this.beginRound();
    return true;
  }

  changeRange(range: PriceRange): void {
    this.range = range;
    if (this.round?.isRunning) this.round.keepToRange();
    // The bot may be waiting for a price of the earlier range.
    else if (this.step === OrderInnerStatus.running && this.isWaitingForPrice) this.beginRound();
    this.desk.changed(this);
  }

  changeStops(stops: Stops): void {
    this.stops = stops;
    this.onChange();
  }

  /** Sells the coins of the round, and starts the next one. */
  renew(): void {
    if (this.step === OrderInnerStatus.renewRound) throw new Refusal(NOT_IN_THIS_STATE.same, 'The round ends already');
    if (!this.round?.isRunning) throw new Refusal(NOT_IN_THIS_STATE.none, 'There is no round to end');
    this.go(OrderInnerStatus.renewRound);
    this.next(STEP_MS, () => this.round?.sellOut(MartingaleRoundStatus.renewed, () => this.endRound()));
  }

  /** Adds money. A running round buys with it at once; otherwise the next round uses it. */
  invest(amount: SafeDecimal): BotTransfer {
    const { market, round } = this;
    if (round?.isRunning && !this.isInRange()) {
      throw new Refusal(OUTSIDE_RANGE, 'The price is outside the range in which the bot buys');
    }
    return this.transfer(TransferType.investment, 'in', market.quote.code, amount, () => {
      this.bringIn({ [market.quote.code]: amount });
      this.investment = this.investment.add(amount);
      if (round?.isRunning) {
        this.go(OrderInnerStatus.adjustInvestmentIn);
        round.addMoney(amount);
        this.desk.clock.after(PAUSE_MS, () => {
          if (this.step === OrderInnerStatus.adjustInvestmentIn) this.go(OrderInnerStatus.running);
        });
      }
      this.onChange();
    });
  }

  /** Takes money out. This ends the round, as its buys need that money. */
  takeOut(amount: SafeDecimal): BotTransfer {
    const { market, round } = this;
    const most = this.worth().sub(this.least);
    if (amount.gt(most)) {
      const max_amount = SafeDecimal.max(0, most).toFixed(market.priceDecimals, SafeDecimal.ROUND_DOWN);
      throw new Refusal(BAD_AMOUNT, 'The rest would be too little for a round', { max_amount });
    }
    return this.transfer(TransferType.investment, 'out', market.quote.code, amount, () => {
      this.go(OrderInnerStatus.adjustInvestmentOut);
      round?.noteChange(RoundInvestmentChange.out, amount, NOTHING);
      const giveBack = () => {
        this.payOut(amount);
        this.endRound();
      };
      if (round?.isOpen) round.sellOut(RoundInvestmentChange.out, giveBack);
      else {
        this.payOut(amount);
        this.go(OrderInnerStatus.running);
        this.onChange();
      }
    });
  }

  close(wish: CloseWish): void {
    this.startClosing(wish);
    this.awaits = '';
    this.stopWatch.clear();
    this.round?.clear();
    this.go(OrderInnerStatus.closePosition);
    const isSold =
      wish.intoEarnCoin === true || (wish.model ?? BotOrderCloseModel.NOT_SELL) !== BotOrderCloseModel.NOT_SELL;
    const baseBefore = this.baseAmount;
    const end = () => this.unlock(baseBefore, isSold);
    this.next(STEP_MS, () => {
      const { round } = this;
      if (!isSold || !round?.isOpen) end();
      else {
        round.sellOut(OrderInnerStatus.canceled, () => {
          this.earned = this.earned.add(round.profit);
          end();
        });
      }
    });
  }

  protected data(): object {
    return martingaleData(this);
  }

  private lock(): void {
    this.go(OrderInnerStatus.lockCurrency);
    const { condition } = this.plan;
    this.next(STEP_MS, () => {
      if (!condition) {
        this.nextRound();
        return;
      }
      this.go(OrderInnerStatus.conditionLock);
      const { price, direction } = condition;
      this.waitFor(this.market, direction > 0 ? { high: price } : { low: price }, () => {
        this.triggeredAt = this.now();
        this.nextRound();
      });
    });
  }

  /** Prepares the next round, which waits for the signal that the user has chosen. */
  private nextRound(): void {
    const { type, seconds } = this.plan.signal;
    const events = { changed: () => this.onChange(), sold: () => this.endRound() };
    this.rounds.push(new Round(this.desk, this, this.rounds.length + 1, this.now(), events));
    this.go(OrderInnerStatus.running);
    if (type === IMMEDIATELY) this.next(PAUSE_MS, () => this.beginRound());
    else if (type === AFTER_A_WHILE) this.next(seconds * 1000, () => this.beginRound());
    else this.awaits = type;
  }

  private beginRound(): void {
    const { market, range, round } = this;
    this.isWaitingForPrice = !this.isInRange();
    if (this.isWaitingForPrice) {
      const price = this.desk.matching.price(market);
      const isAbove = range.top !== undefined && price > range.top;
      this.waitFor(market, isAbove ? { low: range.top } : { high: range.bottom }, () => this.beginRound());
      return;
    }
    // Where the investment is too small for a round, profit that is still in the bot makes up the difference.
    const budget = SafeDecimal.min(SafeDecimal.max(this.investment, this.least), this.quoteAmount);
    if (budget.lt(market.minCost)) this.close({ reason: OrderClosedReason.notEnoughBalanceWhenLock });
    else if (!round?.begin(budget)) this.next(PAUSE_MS, () => this.beginRound());
  }

  private isInRange(): boolean {
    const { top = Number.POSITIVE_INFINITY, bottom = 0 } = this.range;
    const price = this.desk.matching.price(this.market);
    return price >= bottom && price <= top;
  }

  private endRound(): void {
    this.earned = this.earned.add(this.round?.profit);
    this.onChange();
    if (this.status === OrderExternalStatus.open) this.nextRound();
  }

  private payOut(amount: SafeDecimal): void {
    const { quote, priceDecimals } = this.market;
    const worth = this.worth();
    const paid = SafeDecimal.min(amount, this.quoteAmount);
    this.giveBack(quote.code, paid);
    const invested = investedPart(paid, worth, this.investment).toDP(priceDecimals);
    this.investment = this.investment.sub(invested);
    this.withdrawn = this.withdrawn.add(paid).sub(invested);
  }

  private unlock(baseBefore: SafeDecimal, isSold: boolean): void {
    const { price, baseAmount: base, quoteAmount: quote, round } = this;
    const sold = baseBefore.sub(base);
    const sale = round?.orders.findLast(({ side, filled }) => side === 'sell' && filled > 0);
    const soldAt = isSold && sold.gt(0) && sale ? sale.cost.div(this.market.lot.mul(sale.filled)) : price;
    if (round && !round.isOver) round.end(OrderInnerStatus.canceled);
    this.closing = { price: soldAt, base, quote, baseBefore, isSold };
    this.remember();
    this.go(OrderInnerStatus.unlockCurrency);
    this.next(STEP_MS, () => this.endClosing());
  }

  private onChange(): void {
    this.remember();
    this.watchStops();
    this.desk.changed(this);
  }

  private remember(): void {
    this.noteMoment(this.earned, this.rounds.filter(({ isOver }) => isOver).length);
  }

  /** Watches the stops. Each stop is a value of the whole bot, so its price changes with the coins that the bot has. */
  private watchStops(): void {
    this.stopWatch.clear();
    if (this.status !== OrderExternalStatus.open) return;
    const { investment, baseAmount: base, quoteAmount: quote } = this;
    const { profit, loss, unrealizedLoss } = this.stops;
    const stop = (worth: SafeDecimal, upwards: boolean) => ({
      worth,
      upwards,
      delay: 0,
      act: () =>
        this.close({
          reason: upwards ? OrderClosedReason.profitStop : OrderClosedReason.lossStop,
          model: BotOrderCloseModel.TO_QUOTE,
        }),
    });
    const kept = this.earned.sub(this.withdrawn);
    const stops = [
      ...(profit ? [stop(investment.mul(ONE.add(profit)), true)] : []),
      ...(loss ? [stop(investment.mul(ONE.sub(loss)), false)] : []),
      ...(unrealizedLoss ? [stop(investment.mul(ONE.sub(unrealizedLoss)).add(kept), false)] : []),
    ];
    if (base.gt(0)) this.stopWatch.set(stops.map((each) => ({ ...each, price: each.worth.sub(quote).div(base) })));
    // Between two rounds the bot has no base coins, so its value doesn't change with the price: a stop is reached now
    // or not at all.
    else stops.find(({ worth, upwards }) => (upwards ? quote.gte(worth) : quote.lte(worth)))?.act();
  }
}
