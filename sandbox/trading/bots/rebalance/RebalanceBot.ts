import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  BotOrderCloseModel,
  SmartRebalanceMode,
  SmartRebalanceSubType,
  SRRecordType,
  TransferType,
} from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { WireBotRecord, WireHistoryPoint } from '@/lib/trade/wireRecords';
import { Refusal } from '../../../service';
import { BAD_AMOUNT, Bot, type BotDesk, type BotOrigin, type BotTransfer, type CloseWish } from '../Bot';
import type { Body } from '../request';
import { investedPart } from '../transfers';
import { Basket } from './Basket';
import { historyOfBasket, profitOfBasketAt } from './basketHistory';
import { type Deed, Diary } from './Diary';
import { PriceBand } from './PriceBand';
import { rebalanceCalls } from './rebalanceCalls';
import { rebalanceData } from './rebalanceData';
import { LEAST_PER_COIN, QUOTE, type Rule, readShares, refuseChange, type Share, type Stops } from './rebalancePlan';

const STEP_MS = 300;
const PAUSE_MS = 1000;
const NOTHING_TO_GIVE = -20_002;
/** Price change after which a bot that couldn't trade tries again, as a fraction. */
const LITTLE = 0.002;
const NOTHING = new SafeDecimal(0);
const ONE = new SafeDecimal(1);

export interface RebalancePlan {
  readonly subType: SmartRebalanceSubType;
  readonly shares: readonly Share[];
  readonly investment: SafeDecimal;
  /** Published portfolio that the bot was made from. */
  readonly indexId: string;
}

/** Rebalance bot: holds several coins, each at a fixed share of the bot's value. */
export class RebalanceBot extends Bot {
  readonly calls = rebalanceCalls(this);
  readonly basket: Basket;
  readonly diary = new Diary(this);
  name = '';
  nextLookAt = 0;
  /** Part of the withdrawn money that was profit. */
  withdrawn = NOTHING;
  isSold = false;
  /** Figures at the bot's end, before everything was given back. `cash` is the money that belonged to no coin. */
  closing?: {
    readonly worth: SafeDecimal;
    readonly cash: SafeDecimal;
    readonly coins: ReadonlyMap<string, { readonly amount: SafeDecimal; readonly price: SafeDecimal }>;
  };
  private investment: SafeDecimal;
  private readonly band: PriceBand;
  private triggers: (() => void)[] = [];
  private stopClock = () => {};

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    readonly plan: RebalancePlan,
    public rule: Rule,
    public stops: Stops,
  ) {
    const [first, ...others] = plan.shares.flatMap(({ market }) => market ?? []);
    if (!first) throw new Error('A portfolio has a coin beside the quote coin');
    super(desk, origin, [first, ...others]);
    this.basket = new Basket(desk, this, plan.shares);
    this.band = new PriceBand(desk);
    this.investment = plan.investment;
    this.bringIn({ [QUOTE]: plan.investment });
    this.next(STEP_MS, () => {
      this.go(OrderInnerStatus.lockCurrency);
      this.next(STEP_MS, () => this.awaitTrigger());
    });
  }

  get placed(): number {
    return this.basket.placed;
  }

  history(): WireHistoryPoint[] {
    return historyOfBasket(this, this.diary.moments);
  }

  invested(): SafeDecimal {
    return this.investment;
  }

  worth(): SafeDecimal {
    return this.closing?.worth ?? this.basket.worth;
  }

  profit(): SafeDecimal {
    return this.worth().add(this.withdrawn).sub(this.investment);
  }

  profitAt(at: number): SafeDecimal {
    return profitOfBasketAt(this.diary.moments, at);
  }

  /** The bot belongs to no single pair, so its record has no base coin. */
  override record(): WireBotRecord {
    return { ...super.record(), base: '' };
  }

  setName(name: string): void {
    this.name = name;
    this.desk.changed(this);
  }

  changeRule(rule: Rule): void {
    this.rule = rule;
    this.startClock();
    this.look();
    this.desk.changed(this);
  }

  changeStops(stops: Stops): void {
    this.stops = stops;
    this.onChange();
  }

  /** Changes the portfolio: sells removed coins, and brings the others to their new shares. */
  changeCoins(request: Body, givesBackRests: boolean): void {
    const shares = readShares(this.desk, request, SmartRebalanceSubType.multi_coins);
    refuseChange(
      shares,
      this.basket.live.map(({ coin }) => coin),
      this.worth(),
    );
    const isWaiting = this.step === OrderInnerStatus.conditionLock;
    this.diary.keepPortfolio();
    this.basket.change(shares);
    this.followMarkets();
    if (isWaiting) {
      this.awaitTrigger();
      return;
    }
    this.busy(OrderInnerStatus.updatePortfolio, () => {
      const orders = this.basket.balance();
      const given = givesBackRests ? this.giveBackRests() : undefined;
      this.diary.tell(SRRecordType.updatePortfolio, orders, { given });
    });
  }

  /** Adds money, and buys all coins by their shares. Money that was too little to spend before is used as well. */
  invest(amount: SafeDecimal): BotTransfer {
    return this.transfer(TransferType.investment, 'in', QUOTE, amount, () => {
      this.bringIn({ [QUOTE]: amount });
      this.investment = this.investment.add(amount);
      this.busy(OrderInnerStatus.adjustInvestment, () => {
        const orders = this.basket.spread(SafeDecimal.max(amount, this.basket.loose));
        this.diary.tell(SRRecordType.adjustInvestmentIn, orders, { moved: { amount, wanted: amount } });
      });
    });
  }

  takeOut(wanted: SafeDecimal): BotTransfer {
    const worth = this.worth();
    const most = worth.sub(LEAST_PER_COIN * this.basket.live.length);
    if (wanted.gt(most)) {
      const max_amount = SafeDecimal.max(0, most).toFixed(2, SafeDecimal.ROUND_DOWN);
      throw new Refusal(BAD_AMOUNT, 'The rest would be too little for its coins', { max_amount });
    }
    return this.transfer(TransferType.investment, 'out', QUOTE, wanted, () =>
      this.busy(OrderInnerStatus.adjustInvestment, () => {
        const orders = this.basket.raise(wanted);
        const amount = SafeDecimal.min(wanted, this.basket.cash);
        this.giveBack(QUOTE, amount);
        this.release(amount, worth);
        this.diary.tell(SRRecordType.adjustInvestmentOut, orders, { moved: { amount, wanted } });
      }),
    );
  }

  /** Gives the user the removed coins whose amounts are too small to sell. */
  allocateRests(): void {
    if (this.basket.leftovers.length === 0) throw new Refusal(NOTHING_TO_GIVE, 'There are no small amounts');
    this.diary.tell(SRRecordType.allocateOut, [], { given: this.giveBackRests() });
    this.onChange();
  }

  close(wish: CloseWish): void {
    this.startClosing(wish);
    this.stopClock();
    this.nextLookAt = 0;
    this.band.clear();
    this.dropTriggers();
    this.isSold =
      wish.intoEarnCoin === true || (wish.model ?? BotOrderCloseModel.NOT_SELL) !== BotOrderCloseModel.NOT_SELL;
    this.go(OrderInnerStatus.closePosition);
    this.next(STEP_MS, () => this.unlock());
  }

  protected data(): object {
    return rebalanceData(this);
  }

  private unlock(): void {
    // The order book may not take a large amount at once.
    if (this.isSold && !this.basket.clear()) {
      this.next(PAUSE_MS, () => this.unlock());
      return;
    }
    this.diary.remember();
    const coins = this.basket.positions.map((position) => {
      const price = (this.isSold && position.soldAt) || this.basket.priceOf(position);
      return [position.coin, { amount: this.has(position.coin), price }] as const;
    });
    this.closing = { worth: this.worth(), cash: this.basket.loose, coins: new Map(coins) };
    this.go(OrderInnerStatus.unlockCurrency);
    this.next(STEP_MS, () => this.endClosing());
  }

  /** Starts at once, or where coins have trigger prices, when the first of these prices is reached. */
  private awaitTrigger(): void {
    this.dropTriggers();
    const waiting = this.basket.live.filter(({ condition }) => condition);
    if (waiting.length === 0) {
      this.open();
      return;
    }
    this.triggers = waiting.flatMap((position) => {
      const { market, condition } = position;
      if (!market || !condition) return [];
      const prices = condition.direction > 0 ? { high: condition.price } : { low: condition.price };
      return this.desk.matching.watch(market, prices, () => {
        position.triggeredAt = this.now();
        this.open();
      });
    });
    this.go(OrderInnerStatus.conditionLock);
  }

  private dropTriggers(): void {
    for (const callOff of this.triggers) callOff();
    this.triggers = [];
  }

  private open(): void {
    this.dropTriggers();
    this.busy(OrderInnerStatus.openPosition, () => {
      this.diary.tell(SRRecordType.rebalance, this.basket.spread(this.basket.cash));
    });
    this.startClock();
  }

  /** Does something at once, and shows its step in the bot's record for a moment. */
  private busy(step: OrderInnerStatus, run: () => void): void {
    this.band.clear();
    run();
    this.diary.remember();
    this.go(step);
    this.next(PAUSE_MS, () => {
      this.go(OrderInnerStatus.running);
      this.look();
    });
  }

  private startClock(): void {
    this.stopClock();
    this.nextLookAt = 0;
    const { isOn, mode, param } = this.rule;
    if (!isOn || mode !== SmartRebalanceMode.periodic || this.step === OrderInnerStatus.conditionLock) return;
    const ms = new SafeDecimal(param).mul(1000).toNumber();
    this.nextLookAt = this.now() + ms;
    this.stopClock = this.desk.clock.after(ms, () => {
      this.startClock();
      if (this.step === OrderInnerStatus.running) this.rebalance();
    });
  }

  private rebalance(): void {
    const orders = this.basket.balance();
    if (orders.length > 0) this.diary.rebalanced += 1;
    this.diary.tell(SRRecordType.rebalance, orders);
    this.onChange();
  }

  private onChange(): void {
    this.diary.remember();
    if (!this.stopIfReached()) this.watch();
    this.desk.changed(this);
  }

  private get isWorking(): boolean {
    return this.status === OrderExternalStatus.open && this.step === OrderInnerStatus.running;
  }

  /**
   * Checks the stops and the rule at the current prices, and acts on them. Otherwise waits for the next price change.
   */
  private look(): void {
    if (this.stopIfReached()) return;
    const isOff = this.isWorking && this.driftRoom().some((room) => room <= 0);
    if (isOff && this.basket.canBalance) this.rebalance();
    else this.watch();
  }

  private stopIfReached(): boolean {
    const stop = this.isWorking ? this.stopRooms().find(({ room }) => room <= 0) : undefined;
    if (stop) this.close({ reason: stop.reason, model: BotOrderCloseModel.TO_QUOTE });
    return stop !== undefined;
  }

  /** Waits until prices have moved so far that a stop or the limit for a share could be reached. */
  private watch(): void {
    this.band.clear();
    const rooms = this.isWorking ? [...this.stopRooms().map(({ room }) => room), ...this.driftRoom()] : [];
    if (rooms.length === 0) return;
    const width = Math.min(...rooms.map((room) => (room > 0 ? room : LITTLE)));
    this.band.wait(this.basket.markets, width, () => this.look());
  }

  /** For each stop: the price change that can't reach it yet, as a fraction. */
  private stopRooms() {
    const worth = this.worth();
    const { profit, loss } = this.stops;
    const limit = (fraction: SafeDecimal) => this.investment.mul(ONE.add(fraction));
    return [
      ...(profit ? [{ reason: OrderClosedReason.profitStop, gap: limit(profit).sub(worth) }] : []),
      ...(loss ? [{ reason: OrderClosedReason.lossStop, gap: worth.sub(limit(loss)) }] : []),
    ].map(({ reason, gap }) => ({ reason, room: gap.div(worth).toNumber() }));
  }

  /**
   * Price change that can't bring a share to its limit yet. While all prices change by at most d, no share changes by
   * more than d / 2(1 - d).
   */
  private driftRoom(): number[] {
    const { isOn, mode, param } = this.rule;
    if (!isOn || mode !== SmartRebalanceMode.threshold) return [];
    const left = new SafeDecimal(param).sub(this.basket.drift).toNumber();
    return [(2 * left) / (1 + 2 * Math.max(0, left))];
  }

  private followMarkets(): void {
    const [first, ...others] = this.basket.live.flatMap(({ market }) => market ?? []);
    if (first) this.markets = [first, ...others];
  }

  private release(value: SafeDecimal, worth: SafeDecimal): void {
    this.rememberHighest();
    const invested = investedPart(value, worth, this.investment).toDP(2);
    this.investment = this.investment.sub(invested);
    this.withdrawn = this.withdrawn.add(value).sub(invested);
  }

  private giveBackRests(): Deed['given'] {
    const { leftovers } = this.basket;
    const value = SafeDecimal.sum(leftovers.map((position) => this.basket.valueOf(position)));
    this.release(value, this.worth());
    return leftovers.map(({ coin }) => {
      const amount = this.has(coin);
      this.giveBack(coin, amount);
      return { coin, amount };
    });
  }
}
