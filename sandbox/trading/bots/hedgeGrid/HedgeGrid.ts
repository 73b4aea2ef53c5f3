/*
 * Runs a long and a short contract grid as one bot with a shared account and extra margin. `add`
 * takes the money in and begins the halves; their trades and steps come back through `noteTrade`
 * and `noteStep`, which update the bot's step, its stops and its recorded moments. A half can end
 * alone while the other goes on, and the bot closes when the last running one ends. A half counts
 * as ended once its `ending` is set, and much of the code relies on that mark.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FuturePositionSide } from '@/lib/futures/wireFutures';
import { GridFuturesTrend, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import type { Contract } from '../../futures/Contract';
import { counted } from '../../futures/Position';
import { ALREADY_CLOSED, type BotCalls, type BotDesk, type BotOrigin, type BotTransfer, type CloseWish } from '../Bot';
import { ContractBot } from '../contractGrid/ContractBot';
import { ContractGrid, type ContractPlan, type GridWatcher, type MarketTrade } from '../contractGrid/ContractGrid';
import { type Judged, refuseReached, stopPrices } from '../contractGrid/contractStops';
import { StopWatch } from '../StopWatch';
import type { Stop } from '../spotGrid/spotPlan';
import { type HalfTrend, HedgeHalf } from './HedgeHalf';
import { hedgeGridCalls } from './hedgeGridCalls';
import { hedgeGridData } from './hedgeGridData';
import { type HedgeMoment, momentsOf } from './hedgeMoments';

export interface HalfPlan {
  readonly trend: HalfTrend;
  readonly plan: ContractPlan;
  /** Investment in the quote coin. */
  readonly investment: SafeDecimal;
}

/** Market order of a half at its start or its end. */
export interface HedgeChange {
  readonly type: 'open' | 'close';
  readonly at: number;
  readonly half: HedgeHalf;
  readonly trade: MarketTrade;
  readonly extraMargin: SafeDecimal;
}

/** Stops of the whole bot: they end both halves. */
export interface HedgeStops {
  readonly profitStop?: Stop;
  readonly lossStop?: Stop;
}

const NOTHING = new SafeDecimal(0);

/** Hedge grid: a long and a short grid on one contract, each with its own prices. Both share their margin. */
export class HedgeGrid extends ContractBot {
  readonly calls: BotCalls = hedgeGridCalls(this);
  readonly halves: HedgeHalf[] = [];
  readonly changes: HedgeChange[] = [];
  stops: HedgeStops = {};
  /**
   * Figures of each half at each moment, kept apart so that the sums in `moments` can be made
   * again for other halves.
   */
  private readonly past: HedgeMoment[] = [];
  /** Halves whose figures are summed in `moments`. When other halves count, all sums are made anew. */
  private remembered: readonly HedgeHalf[] = [];
  /**
   * What the stops are measured by. The functions are called when needed, so they give present
   * values. Extra margin is part of the cost but not of the investment: halves of 100 and 150 with
   * 20 extra cost 270, of which 250 count as invested.
   */
  private readonly judged: Judged = {
    profit: () => this.worth().sub(this.cost()),
    invested: () => this.cost().sub(this.extraMargin),
  };
  private readonly watch: StopWatch;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    contract: Contract,
    plans: readonly HalfPlan[],
    extraMargin: SafeDecimal,
    stops: HedgeStops,
  ) {
    super(desk, origin, contract, contract.quote);
    // Has to exist before `add`, which begins the grids: from then on `watchStops` may need it.
    this.watch = new StopWatch(desk, contract.market);
    this.add(plans, extraMargin, stops);
  }

  get grids(): readonly ContractGrid[] {
    return this.halves.map(({ grid }) => grid);
  }

  get running(): HedgeHalf[] {
    return this.halves.filter(({ grid }) => !grid.isOver);
  }

  /** Latest half in this direction. */
  half(trend: string): HedgeHalf | undefined {
    return this.halves.findLast((half) => half.trend === trend);
  }

  /** Halves that the figures of the whole bot cover: the running ones, and after the bot's end both. */
  get counting(): readonly HedgeHalf[] {
    return this.closing ? this.both : this.halves.filter(({ hasLeft }) => !hasLeft);
  }

  private get both(): readonly HedgeHalf[] {
    // A direction can have had several halves; only its latest is taken, and a direction without
    // any is left out.
    return [GridFuturesTrend.long, GridFuturesTrend.short].flatMap((trend) => this.half(trend) ?? []);
  }

  /** Adds both halves, one of them, or the missing one. */
  add(plans: readonly HalfPlan[], extraMargin: SafeDecimal, { profitStop, lossStop }: HedgeStops): void {
    const sum = SafeDecimal.sum(plans.map(({ investment }) => investment));
    const { profit, invested } = this.judged;
    // New stops are judged as if the new money were already invested. This comes before `takeIn`,
    // so a refusal moves no money.
    refuseReached({ profitStop, lossStop }, { profit, invested: () => invested().add(sum) });
    this.takeIn(this.investCoin, sum.add(extraMargin));
    // A stop that is not given keeps its earlier value.
    this.stops = { profitStop: profitStop ?? this.stops.profitStop, lossStop: lossStop ?? this.stops.lossStop };
    this.extraMargin = this.extraMargin.add(extraMargin);
    const halves = plans.map(({ trend, plan, investment }) => new HedgeHalf(this, trend, plan, investment));
    // All new halves join the list before the first one begins, so whatever a grid reports while
    // it begins finds its sibling there.
    this.halves.push(...halves);
    for (const { grid } of halves) grid.begin();
  }

  gridOf(leg: FuturePositionSide, plan: ContractPlan, watcher: GridWatcher): ContractGrid {
    return new ContractGrid(this.desk, this.origin, this.account, leg, plan, watcher, this.nextOrderId);
  }

  cost(): SafeDecimal {
    return this.counting.reduce((sum, { figures }) => sum.add(figures.invested), this.extraMargin);
  }

  undrawn(): SafeDecimal {
    // What the halves have earned is capped by what the shared account can spare, as one half's
    // profit may be holding up the other's position.
    const earned = SafeDecimal.sum(this.halves.map((half) => half.undrawn()));
    return counted(SafeDecimal.min(earned, this.spare()));
  }

  override extractable(): SafeDecimal {
    return this.undrawn();
  }

  takeProfit(amount: SafeDecimal): BotTransfer {
    return this.transfer(TransferType.profit, 'out', this.market.quote.code, amount, () => {
      this.payOut(amount);
      // Spreads the amount over the running halves in order, each giving no more than it has: 30
      // taken from halves with 20 and 40 is noted as 20 and 10.
      let left = amount;
      for (const half of this.running) {
        const part = SafeDecimal.min(left, half.undrawn());
        half.withdrawn = half.withdrawn.add(part);
        left = left.sub(part);
      }
      this.moneyMoved();
    });
  }

  setStops(stops: HedgeStops): void {
    refuseReached(stops, this.judged);
    // A key that is present but undefined removes that stop, while a missing key leaves it as it
    // is. This differs from `add`, where undefined keeps the old stop.
    this.stops = { ...this.stops, ...stops };
    this.moneyMoved();
  }

  /** Closes the bot, or only the half that the request names. */
  override close(wish: CloseWish): void {
    // A part that matches no half gives undefined, which is refused below just like a half that
    // has ended.
    const half = wish.part ? this.half(wish.part) : undefined;
    // A second press of the same button must not close the other half.
    if (wish.part && half?.grid.isOver !== false) throw new Refusal(ALREADY_CLOSED, 'This grid has ended already');
    if (half) this.endHalf(half, wish.reason);
    else super.close(wish);
  }

  /** Ends one half. The user gets its money, less what the other half needs to keep its position. */
  endHalf(half: HedgeHalf, reason: CloseWish['reason']): void {
    // Ending the last running half ends the bot. The call names no part, so `close` goes to the
    // whole bot and does not come back here.
    if (this.running.length === 1) {
      this.close({ reason });
      return;
    }
    half.status = OrderExternalStatus.canceling;
    half.reason = reason;
    half.grid.close((trade) => {
      // Has to come first: it sets `ending` on this half, and the search below then finds only a
      // half that still goes on.
      this.noteTrade('close', half, trade);
      const other = this.halves.find(({ ending }) => !ending);
      // Where the other half is ending as well, both are paid out together.
      if (!other || this.status !== OrderExternalStatus.open) return;
      // What `leave` gives back is added to the margin that stays in the bot, before the half's
      // own money is paid out.
      this.extraMargin = this.extraMargin.add(half.leave(other, this.extraMargin, this.price));
      this.payOut(half.paid);
      this.moneyMoved();
    });
  }

  noteTrade(type: HedgeChange['type'], half: HedgeHalf, trade: MarketTrade): void {
    this.changes.push({ type, at: this.now(), half, trade, extraMargin: this.extraMargin });
    if (type === 'open') return;
    half.status = OrderExternalStatus.canceled;
    half.grid.step = OrderInnerStatus.canceled;
    // Fixes the time, price and money of the half at its end, for later figures.
    half.ending = { at: this.now(), price: this.price, money: half.money };
  }

  noteStep(): void {
    const [first] = this.running;
    // While the bot is closing, its step is no longer taken from the halves. Before that, one
    // running grid is enough to show the bot as running; otherwise the first unfinished half
    // decides.
    if (first && this.status === OrderExternalStatus.open) {
      const isRunning = this.running.some(({ grid }) => grid.step === OrderInnerStatus.running);
      this.step = isRunning ? OrderInnerStatus.running : first.grid.step;
    }
    this.watchStops();
    this.remember();
    this.desk.changed(this);
  }

  protected override remember(): void {
    const { halves, extraMargin, counting } = this;
    // Holds all halves, not only the counting ones, because a later change of `counting` sums up
    // the past again.
    const moment = { at: this.now(), extraMargin, halves: new Map(halves.map((half) => [half, half.figures])) };
    this.past.push(moment);
    const areSame =
      counting.length === this.remembered.length && counting.every((half) => this.remembered.includes(half));
    // When a half leaves or joins, the old sums no longer fit: the list is emptied in place and
    // refilled from `past`. With the same halves, only the newest moment is added.
    if (!areSame) this.moments.length = 0;
    for (const each of momentsOf(areSame ? [moment] : this.past, counting)) this.moments.push(each);
    this.remembered = counting;
    this.withdrawn = SafeDecimal.sum(counting.map(({ withdrawn }) => withdrawn));
  }

  protected override paidBefore(): SafeDecimal {
    // Money that already went to the user with halves that ended before the bot did.
    return this.both.reduce((sum, half) => (half.hasLeft ? sum.add(half.paid) : sum), NOTHING);
  }

  protected override moneyMoved(): void {
    // A money movement shifts profit and investment, and with them the prices at which the stops
    // act.
    this.watchStops();
    super.moneyMoved();
  }

  protected data(): object {
    return hedgeGridData(this);
  }

  protected noteClosing(): void {
    // The stops must not fire again during closing. Halves that ended earlier keep their own
    // status and reason.
    this.watch.clear();
    for (const half of this.halves.filter(({ ending }) => !ending)) {
      half.status = OrderExternalStatus.canceling;
      half.reason = this.closeReason;
    }
  }

  protected closed(grid: ContractGrid, trade: MarketTrade): void {
    const half = this.halves.find((each) => each.grid === grid);
    if (half) this.noteTrade('close', half, trade);
    // Losses can only be settled once both results are known, so this waits for the last half.
    if (this.halves.every(({ ending }) => ending)) this.fitLosses();
  }

  /**
   * Corrects the losses of the halves after a sudden price change. They can be larger than the bot's money; the
   * exchange bears the difference.
   */
  private fitLosses(): void {
    // `filter` gives a new array, so sorting it leaves the order of `halves` alone.
    const last = this.halves.filter(({ hasLeft }) => !hasLeft);
    const left = last.reduce((sum, { paid }) => sum.add(paid), this.extraMargin);
    const [loser] = last.sort((one, other) => one.paid.comparedTo(other.paid));
    // The half with the lowest result gets the relief. With 10 extra margin and results of 50 and
    // -80, the sum is -20; if the bot's money is 0, that half is relieved of 20. Where the money
    // is no more than the sum, the relief is 0.
    loser?.relieve(SafeDecimal.max(0, this.money.sub(left)));
  }

  protected dollarCost(price: SafeDecimal): SafeDecimal {
    return this.cost().mul(price);
  }

  private watchStops(): void {
    if (this.status !== OrderExternalStatus.open) return;
    const trend = GridFuturesTrend.no_trend;
    // Sets the stops from present figures on each call. The action names no part, so a stop
    // reached here closes both halves.
    this.watch.set(
      stopPrices({ trend, ...this.stops }, this.judged, this.baseAmount, this.price).map(({ reason, ...stop }) => ({
        ...stop,
        act: () => this.close({ reason }),
      })),
    );
  }
}
