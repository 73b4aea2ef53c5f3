import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { type FuturePositionSide, FuturesCashflowType } from '@/lib/futures/wireFutures';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { FuturesAccount } from '../../futures/FuturesAccount';
import type { Position } from '../../futures/Position';
import type { Cashflow } from '../../futures/Purse';
import type { Order } from '../../orders';
import type { BotDesk, BotOrigin } from '../Bot';
import type { StartCondition } from '../newBot';
import { StopWatch } from '../StopWatch';
import { GridWork } from '../spotGrid/GridWork';
import type { Stop } from '../spotGrid/spotPlan';
import { ContractBook } from './ContractBook';
import { heldCount, type Ladder, lastSideOf, layoutOf, ordersOf } from './contractLadder';
import { type Judged, refuseReached, type StopReason, stopPrices } from './contractStops';
import type { Leg } from './outlook';

export interface ContractPlan extends Ladder {
  /** Amount of each order, in amount steps. */
  readonly volume: number;
  readonly condition?: StartCondition;
  readonly profitStop?: Stop;
  readonly lossStop?: Stop;
  /** Highest price of an opening trade that buys; `sellLimit` is the lowest price of one that sells. */
  readonly buyLimit?: number;
  readonly sellLimit?: number;
}

/** Calls by which a grid tells the bot around it what has happened. */
export interface GridWatcher extends Judged {
  /** Called when something has changed that the user can see. */
  changed(): void;
  stop(reason: StopReason): void;
  /** Called when the grid has begun with this trade. */
  opened(trade: MarketTrade): void;
}

/** Amounts that the position was paid or has paid; payments by the position are negative. */
export interface Results {
  readonly gains: SafeDecimal;
  readonly fees: SafeDecimal;
  readonly funding: SafeDecimal;
  readonly liquidation: SafeDecimal;
}

export interface MarketTrade {
  readonly amount: SafeDecimal;
  readonly cost: SafeDecimal;
  readonly gain: SafeDecimal;
}

/** Amount that a grid holds at a price. */
export const targetOf = (plan: ContractPlan, price: number): SafeDecimal =>
  plan.contract.market.lot.mul(heldCount(plan, price) * plan.volume);

export const STEP_MS = 300;
const NOTHING = new SafeDecimal(0);
const COUNTED: Partial<Record<FuturesCashflowType, keyof Results>> = {
  [FuturesCashflowType.POSITION_SETTLEMENT]: 'gains',
  [FuturesCashflowType.TRADING_FEE]: 'fees',
  [FuturesCashflowType.FUNDING_FEE]: 'funding',
  [FuturesCashflowType.LIQUIDATION_FEE]: 'liquidation',
};

/** Grid on a contract: buys and sells it at fixed prices, from the opening of its position to the end. */
export class ContractGrid {
  readonly work: GridWork;
  /** Market orders that opened, changed or closed the position. */
  readonly positionOrders: Order[] = [];
  step: OrderInnerStatus = OrderInnerStatus.prepare;
  triggeredAt = 0;
  /** Whether the grid has given up its position, or is about to. */
  isOver = false;
  /** First trade of the grid, at the market price. */
  opening?: MarketTrade & { readonly price: SafeDecimal };
  private readonly book: ContractBook;
  private readonly stops: StopWatch;
  private readonly sums = { gains: NOTHING, fees: NOTHING, funding: NOTHING, liquidation: NOTHING };
  /** Number of cashflows that were looked at. Those from before the grid's start, or after its end, aren't its own. */
  private seen: number;
  private endedAt = Number.POSITIVE_INFINITY;
  private callOff = () => {};

  constructor(
    private readonly desk: BotDesk,
    private readonly origin: BotOrigin,
    private readonly account: FuturesAccount,
    readonly leg: FuturePositionSide,
    public plan: ContractPlan,
    private readonly watcher: GridWatcher,
    nextId: () => number,
  ) {
    const { market } = plan.contract;
    this.seen = account.purse.cashflows.length;
    this.book = new ContractBook(desk, account, plan.contract, leg, nextId);
    this.stops = new StopWatch(desk, market);
    this.work = new GridWork(market, this.book, origin, lastSideOf(plan.trend), () => this.noteFill());
  }

  get amount(): SafeDecimal {
    return this.position?.amount ?? NOTHING;
  }

  /** Cost of the amount that the grid holds, with the sign of that amount. */
  get cost(): SafeDecimal {
    return this.position?.cost ?? NOTHING;
  }

  /** Position of the grid. Once the grid has given it up, another grid may hold one on the same side. */
  private get position(): Position | undefined {
    const hasEnded = Number.isFinite(this.endedAt);
    return hasEnded ? undefined : this.account.positionOf(this.plan.contract, this.leg);
  }

  get openPrice(): SafeDecimal {
    return this.amount.isZero() ? NOTHING : this.cost.div(this.amount);
  }

  get results(): Results {
    const { cashflows } = this.account.purse;
    for (const cashflow of cashflows.slice(this.seen)) this.count(cashflow);
    this.seen = cashflows.length;
    return { ...this.sums };
  }

  get turnover(): SafeDecimal {
    return this.book.turnover;
  }

  /** Amount that the grid holds, or before its start, will hold. */
  get firstTarget(): SafeDecimal {
    return this.opening?.amount ?? targetOf(this.plan, this.desk.matching.price(this.plan.contract.market));
  }

  /** Part of the bot's outlook that belongs to this grid. */
  outlook(): Leg {
    const { amount, cost, plan } = this;
    return { amount, cost, tiers: plan.contract.tiers, orders: this.work.waiting() };
  }

  begin(): void {
    this.next(() => {
      this.go(OrderInnerStatus.lockCurrency);
      this.next(() => this.awaitStart());
    });
  }

  /** Effect of another plan now: the amount to buy or sell at the market, and the orders that wait afterwards. */
  prospect(plan: ContractPlan): { change: SafeDecimal; orders: Leg['orders'] } {
    if (this.keepsPrices(plan)) {
      const orders = this.work.waiting().map(({ side, price }) => ({ side, price, amount: plan.volume }));
      const { lot } = plan.contract.market;
      const count = this.amount.div(lot.mul(this.plan.volume)).toDP(0);
      return { change: lot.mul(plan.volume).mul(count).sub(this.amount), orders };
    }
    const price = this.desk.matching.price(plan.contract.market);
    return { change: targetOf(plan, price).sub(this.amount), orders: ordersOf(layoutOf(plan, price, plan.volume)) };
  }

  /** Gives the grid another plan. Trades the difference at the market, and places the new orders. */
  renew(plan: ContractPlan, step: OrderInnerStatus): MarketTrade {
    const { change } = this.prospect(plan);
    const keepsPrices = this.keepsPrices(plan);
    this.plan = plan;
    this.callOff();
    this.stops.clear();
    if (!keepsPrices) this.clearOrders();
    const trade = this.trade(change, 'open_position');
    // The margin can be too small for the trade; the exchange then closes the position, and the grid ends.
    if (this.isOver) return trade;
    if (keepsPrices) this.book.together(() => this.work.resize(plan.volume, this.desk.clock.now()));
    else this.lay();
    this.runSoon(step);
    return trade;
  }

  /** Pauses the grid. Its stops go on meanwhile. */
  pause(): void {
    this.callOff();
    this.clearOrders();
    this.go(OrderInnerStatus.pausing);
    this.next(() => this.go(OrderInnerStatus.paused));
  }

  setStops(stops: Partial<Pick<ContractPlan, 'profitStop' | 'lossStop' | 'condition'>>): void {
    refuseReached(stops, this.watcher);
    this.plan = { ...this.plan, ...stops };
    if (this.step === OrderInnerStatus.conditionLock) this.awaitStart();
    else this.watchStops();
  }

  /** Watches the prices of the stops. To be called again when the profit has changed without a trade. */
  watchStops(): void {
    if (this.step !== OrderInnerStatus.running && this.step !== OrderInnerStatus.paused) return;
    this.stops.set(
      stopPrices(this.plan, this.watcher, this.amount, this.price()).map(({ reason, ...stop }) => ({
        ...stop,
        act: () => this.watcher.stop(reason),
      })),
    );
  }

  close(end: (trade: MarketTrade) => void): void {
    this.stop();
    this.go(OrderInnerStatus.destroyGrid);
    this.next(() => {
      this.go(OrderInnerStatus.closePosition);
      const trade = this.trade(NOTHING.sub(this.amount), 'close_position');
      this.endedAt = this.desk.clock.now();
      this.next(() => end(trade));
    });
  }

  /** Stops everything that the grid would do by itself. */
  stop(): void {
    this.isOver = true;
    this.callOff();
    this.stops.clear();
    this.clearOrders();
  }

  go(step: OrderInnerStatus): void {
    this.step = step;
    this.watcher.changed();
  }

  private clearOrders(): void {
    this.book.together(() => this.work.clear());
  }

  private awaitStart(): void {
    const { condition } = this.plan;
    if (!condition) {
      this.open();
      return;
    }
    this.go(OrderInnerStatus.conditionLock);
    const { price, direction } = condition;
    this.waitFor(direction > 0 ? { high: price } : { low: price }, () => {
      this.triggeredAt = this.desk.clock.now();
      this.open();
    });
  }

  private open(): void {
    if (this.step !== OrderInnerStatus.openPosition) this.go(OrderInnerStatus.openPosition);
    const { plan } = this;
    const { market } = plan.contract;
    const price = this.desk.matching.price(market);
    const missing = targetOf(plan, price).sub(this.amount);
    const { buyLimit = Number.POSITIVE_INFINITY, sellLimit = 0 } = plan;
    if (missing.gt(0) && price > buyLimit) this.waitFor({ low: buyLimit }, () => this.open());
    else if (missing.lt(0) && price < sellLimit) this.waitFor({ high: sellLimit }, () => this.open());
    else {
      this.opening = { ...this.trade(missing, 'open_position'), price: this.price() };
      this.watcher.opened(this.opening);
      if (this.isOver) return;
      this.lay();
      this.runSoon(OrderInnerStatus.initGrid);
    }
  }

  private lay(): void {
    const { plan, desk } = this;
    const price = desk.matching.price(plan.contract.market);
    this.book.together(() => this.work.lay(layoutOf(plan, price, plan.volume), desk.clock.now()));
  }

  /** Whether another plan only changes the size of the open orders, and not their prices. */
  private keepsPrices({ range }: ContractPlan): boolean {
    return range === this.plan.range && this.work.isLaid;
  }

  private runSoon(step: OrderInnerStatus): void {
    this.go(step);
    this.next(() => {
      this.go(OrderInnerStatus.running);
      this.watchStops();
    });
  }

  /** Trades at the market price: buys an amount above 0, sells one below 0. */
  private trade(amount: SafeDecimal, tag: string): MarketTrade {
    if (amount.isZero()) return { amount, cost: NOTHING, gain: NOTHING };
    const { market } = this.plan.contract;
    const { gains } = this.results;
    const side = amount.gt(0) ? 'buy' : 'sell';
    const { id, userId } = this.origin;
    const steps = amount.abs().div(market.lot).toNumber();
    const order = this.book.place({ market, account: id, userId, side, amount: steps, bot: { id, tag } });
    this.positionOrders.push(order);
    return { amount, cost: order.cost, gain: this.results.gains.sub(gains) };
  }

  private noteFill(): void {
    this.watchStops();
    this.watcher.changed();
  }

  private count({ type, position, amount, at }: Cashflow): void {
    const name = COUNTED[type];
    if (name && position?.side === this.leg && at <= this.endedAt) this.sums[name] = this.sums[name].add(amount);
  }

  private price(): SafeDecimal {
    return this.account.priceOf(this.plan.contract.market);
  }

  private next(run: () => void): void {
    this.callOff();
    this.callOff = this.desk.clock.after(STEP_MS, run);
  }

  private waitFor(prices: { low?: number; high?: number }, run: () => void): void {
    this.callOff();
    this.callOff = this.desk.matching.watch(this.plan.contract.market, prices, run);
  }
}
