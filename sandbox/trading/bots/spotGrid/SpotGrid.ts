import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { BotOrderCloseModel, GridAdjustPositionType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import type { Order } from '../../orders';
import type { Side } from '../../quotes';
import { ALREADY_CLOSED, type BotDesk, type BotOrigin, type CloseWish } from '../Bot';
import type { Pair } from '../fills';
import { PairBot } from '../PairBot';
import { StopWatch } from '../StopWatch';
import { type FinishedPair, GridWork, type Layout } from './GridWork';
import type { Closing, Opening, PositionChange } from './gridRecords';
import { type GridStop, stopOrders } from './gridStops';
import { Stock } from './Stock';
import type { SpotPlan } from './spotPlan';

export const STEP_MS = 300;
const RETRY_MS = 1000;
const NOTHING = new SafeDecimal(0);

/** Grid on a spot market: buys below the current price and sells above it, at fixed prices. */
export abstract class SpotGrid<Plan extends SpotPlan = SpotPlan> extends PairBot {
  readonly work: GridWork;
  readonly changes: PositionChange[] = [];
  /** Market orders that opened, changed or closed the position. Their tags tell which. */
  readonly positionOrders: Order[] = [];
  /** Coins that the user has put in, and the average price of the base coin at those times. */
  initial = { base: NOTHING, quote: NOTHING, price: NOTHING };
  /** Profit that has become part of the investment. It counts as withdrawn, but not as new money. */
  reinvested = NOTHING;
  /** Fee rate that the user wants the profit to be shown with; undefined for the rate really paid. */
  countedFee?: SafeDecimal;
  triggeredAt = 0;
  opening?: Opening;
  closing?: Closing;
  /** Base coins of the bot, with their cost. */
  held = new Stock();
  /** For a grid that earns its base coin: coins that it has to buy back, with the money from their sale. */
  sold = new Stock();
  private readonly stops: StopWatch;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    readonly plan: Plan,
  ) {
    super(desk, origin, [market]);
    this.stops = new StopWatch(desk, market);
    const lastSide = this.earnsBase ? 'buy' : 'sell';
    this.work = new GridWork(market, desk.matching, origin, lastSide, (order, pair) => this.onFilled(order, pair));
    this.putIn(GridAdjustPositionType.open, plan.base, plan.quote);
    this.next(STEP_MS, () => this.lock());
  }

  /** Base coins that the grid needs at this price, and the surplus that it may keep, both in amount steps. */
  protected abstract needs(price: number): { base: number; spare: number };
  /** Prices and amounts of the grid's orders for the coins that the bot has; undefined where these are too few. */
  protected abstract layout(price: number): Layout | undefined;

  override waiting(): Order[] {
    return this.work.waiting();
  }

  get placed(): number {
    return this.work.placed;
  }

  override pairs(withHalves: boolean): Pair[] {
    return this.work.latest(withHalves);
  }

  /** Profit of the grid that is still in the bot. Some types of grids let the user take it out: see `extractable`. */
  undrawn(): SafeDecimal {
    const free = this.desk.ledger.free(this.origin.id, this.market.quote.code);
    return SafeDecimal.max(0, SafeDecimal.min(free, this.work.profit.sub(this.withdrawn).sub(this.reinvested)));
  }

  countFeesAt(rate: SafeDecimal): void {
    this.countedFee = rate;
    this.desk.changed(this);
  }

  /** Whether the bot ended before its start, as its coins were too few for the grid at that moment. */
  get canRetry(): boolean {
    return !this.isRunning && this.closeReason === OrderClosedReason.notEnoughBalanceWhenLock;
  }

  tryAgain(): void {
    if (!this.canRetry) throw new Refusal(ALREADY_CLOSED, 'Only a bot that could not begin can try again');
    const { base, quote } = this.coinsForRetry();
    this.bringIn({ [this.market.base.code]: base, [this.market.quote.code]: quote });
    this.initial = { base: NOTHING, quote: NOTHING, price: NOTHING };
    this.held = new Stock();
    this.sold = new Stock();
    this.opening = undefined;
    this.closing = undefined;
    for (const list of [this.moments, this.changes, this.positionOrders]) list.length = 0;
    this.countIn(GridAdjustPositionType.open, base, quote);
    this.reopen();
    this.next(STEP_MS, () => this.lock());
  }

  protected coinsForRetry(): Record<'base' | 'quote', SafeDecimal> {
    return this.plan;
  }

  changeStops(stops: Partial<Pick<SpotPlan, 'profitStop' | 'lossStop' | 'closeModels'>>): void {
    Object.assign(this.plan, stops);
    if (this.step === OrderInnerStatus.running) this.watchStops();
    this.desk.changed(this);
  }

  close(wish: CloseWish): void {
    this.startClosing(wish);
    const model = wish.model ?? (wish.intoEarnCoin ? BotOrderCloseModel.TO_QUOTE : BotOrderCloseModel.NOT_SELL);
    this.plan.closeModels = { ...this.plan.closeModels, close_sell_model: model };
    this.clear();
    this.go(OrderInnerStatus.destroyGrid);
    const { base } = this.market;
    const before = { base: this.baseAmount, quote: this.quoteAmount };
    const end = () => this.unlock(before, wish.model === BotOrderCloseModel.TO_USDT);
    this.next(STEP_MS, () => {
      this.go(OrderInnerStatus.closePosition);
      if (wish.intoEarnCoin && !wish.model && this.plan.earnCoin === base.code) this.turn('buy', end);
      else if (wish.intoEarnCoin || (wish.model && wish.model !== BotOrderCloseModel.NOT_SELL)) this.turn('sell', end);
      else end();
    });
  }

  protected putIn(type: string, base: SafeDecimal, quote: SafeDecimal): void {
    const { market } = this;
    this.bringIn({ [market.base.code]: base, [market.quote.code]: quote });
    this.countIn(type, base, quote);
  }

  private countIn(type: string, base: SafeDecimal, quote: SafeDecimal): void {
    const { market, initial } = this;
    const { condition } = this.plan;
    const price = condition ? market.tick.mul(condition.price) : this.price;
    if (this.opening) this.opening = { ...this.opening, quotePrice: this.quotePriceWith(price.mul(base).add(quote)) };
    const allBase = initial.base.add(base);
    const value = initial.price.mul(initial.base).add(price.mul(base));
    this.initial = {
      base: allBase,
      quote: initial.quote.add(quote),
      price: allBase.isZero() ? price : value.div(allBase),
    };
    this.held.add(base, price.mul(base));
    const coin = quote.isZero() && base.gt(0) ? market.base.code : market.quote.code;
    const invested = coin === market.base.code ? base : quote;
    this.changes.push({
      type,
      at: this.desk.clock.now(),
      invested,
      coin,
      base: NOTHING,
      cost: NOTHING,
      fee: NOTHING,
      profit: NOTHING,
    });
  }

  /** Average price in US dollars of the quote coins put in, with those that are added now. */
  private quotePriceWith(added: SafeDecimal): SafeDecimal {
    const now = this.desk.dollarPrice(this.market.quote.code);
    const { quotePrice = now } = this.opening ?? {};
    const cost = this.cost();
    return cost.mul(quotePrice).add(added.mul(now)).div(cost.add(added));
  }

  private lock(): void {
    this.go(OrderInnerStatus.lockCurrency);
    const { condition } = this.plan;
    this.next(STEP_MS, () => {
      if (!condition) {
        this.open();
        return;
      }
      this.go(OrderInnerStatus.conditionLock);
      const { price, direction } = condition;
      this.waitFor(this.market, direction > 0 ? { high: price } : { low: price }, () => {
        this.triggeredAt = this.desk.clock.now();
        this.open();
      });
    });
  }

  /**
   * Trades until the bot has the coins that the grid needs. Where the order book has too little, the rest follows a
   * second later.
   */
  protected open(): void {
    if (this.step !== OrderInnerStatus.openPosition) this.go(OrderInnerStatus.openPosition);
    const { market } = this;
    this.opening ??= { price: this.price, quotePrice: this.desk.dollarPrice(market.quote.code) };
    const price = this.desk.matching.price(market);
    const { base, spare } = this.needs(price);
    const missing = base - this.baseAmount.divToInt(market.lot).toNumber();
    const { buyLimit = Number.POSITIVE_INFINITY, sellLimit = 0 } = this.plan;
    const isEnough = missing <= 0 && -missing < spare;
    if (!isEnough && price > buyLimit && missing > 0) this.waitFor(market, { low: buyLimit }, () => this.open());
    else if (!isEnough && price < sellLimit && missing < 0)
      this.waitFor(market, { high: sellLimit }, () => this.open());
    else if (!isEnough && this.balance(missing)) this.next(STEP_MS, () => this.open());
    else this.lay(price);
  }

  private lay(price: number): void {
    this.go(OrderInnerStatus.initGrid);
    const layout = this.layout(price);
    if (!layout) {
      this.close({ reason: OrderClosedReason.notEnoughBalanceWhenLock });
      return;
    }
    this.work.lay(layout, this.now(), this.openedAt());
    this.remember();
    this.next(STEP_MS, () => {
      this.go(OrderInnerStatus.running);
      this.watchStops();
    });
  }

  /** Price at which the coins of the start count; undefined where every pair earns the same from the start on. */
  protected openedAt(): SafeDecimal | undefined {
    if (this.earnsBase) return this.sold.isEmpty ? this.price : this.sold.average;
    return this.held.average;
  }

  protected clear(): void {
    this.stops.clear();
    // `onFilled` is only called for whole orders, so the filled part of a canceled order is counted here.
    for (const order of this.waiting()) if (order.filled > 0) this.account(order);
    this.work.clear();
  }

  protected onFilled(order: Order, pair?: FinishedPair): void {
    this.account(order, pair);
    this.remember();
    if (this.step === OrderInnerStatus.running) this.watchStops();
    this.desk.changed(this);
  }

  /** Buys or sells base coins at the market, until the bot has as many as the grid needs. */
  private balance(missing: number): boolean {
    const side = missing > 0 ? 'buy' : 'sell';
    const order = this.trade(side, Math.abs(missing), 'open_position');
    const change = this.changes.at(-1);
    if (change) {
      const sign = side === 'buy' ? 1 : -1;
      change.base = change.base.add(this.market.lot.mul(sign * order.filled));
      change.cost = change.cost.add(order.cost.mul(sign));
      change.fee = change.fee.add(order.fee);
      if (side === 'sell') {
        const gained = order.cost.sub(order.fee).sub(this.held.average.mul(this.market.lot).mul(order.filled));
        change.profit = change.profit.add(gained);
      }
    }
    return order.filled > 0;
  }

  /** Money that a buy may cost. */
  protected spendable(_tag: string): SafeDecimal {
    return this.desk.ledger.free(this.origin.id, this.market.quote.code);
  }

  protected trade(side: Side, amount: number, tag: string): Order {
    const { market } = this;
    const { id, userId } = this.origin;
    const spending = side === 'buy' ? this.spendable(tag) : undefined;
    const order = this.desk.matching.place({ market, account: id, userId, side, amount, spending, bot: { id, tag } });
    if (order.filled > 0) this.positionOrders.push(order);
    this.account(order);
    return order;
  }

  /** Exchanges all of one coin for the other one, as fast as the order book allows. */
  private turn(side: Side, end: () => void): void {
    const { market } = this;
    const amount = side === 'sell' ? this.baseAmount.divToInt(market.lot).toNumber() : Number.MAX_SAFE_INTEGER;
    const order = amount > 0 ? this.trade(side, amount, 'close_position') : undefined;
    if (order && order.filled > 0 && order.filled < amount) this.next(RETRY_MS, () => this.turn(side, end));
    else end();
  }

  private unlock(before: { base: SafeDecimal; quote: SafeDecimal }, toUsdt: boolean): void {
    const { price, baseAmount: base, quoteAmount: quote } = this;
    const quotePrice = this.desk.dollarPrice(this.market.quote.code);
    const usdt = toUsdt ? this.quoteToUsdt() : NOTHING;
    this.closing = { price, quotePrice, base, quote, baseBefore: before.base, quoteBefore: before.quote, usdt };
    this.remember();
    this.go(OrderInnerStatus.unlockCurrency);
    this.next(STEP_MS, () => this.endClosing());
  }

  private quoteToUsdt(): SafeDecimal {
    const { market } = this;
    const { id, userId } = this.origin;
    const { code } = market.quote;
    const selling = this.desk.market(`${code}/USDT`);
    const buying = this.desk.market(`USDT/${code}`);
    const bot = { id, tag: 'close_position' };
    if (selling) {
      const amount = this.has(code).divToInt(selling.lot).toNumber();
      this.desk.matching.place({ market: selling, account: id, userId, side: 'sell', amount, bot });
    } else if (buying) {
      this.desk.matching.place({ market: buying, account: id, userId, side: 'buy', spending: this.has(code), bot });
    }
    return this.has('USDT');
  }

  /**
   * Counts the coins that an order has traded. An order that completes a pair sells the coins that the pair's other
   * order has bought, or buys back those that it has sold.
   */
  private account({ side, filled, cost }: Order, pair?: FinishedPair): void {
    const amount = this.market.lot.mul(filled);
    if (side === 'buy') {
      this.held.add(amount, cost);
      this.sold.take(amount, pair?.sell.cost);
    } else {
      this.held.take(amount, pair?.buy.cost);
      if (this.earnsBase) this.sold.add(amount, cost);
    }
  }

  protected remember(): void {
    this.noteMoment(this.work.profit, this.work.pairs.length);
  }

  cost(): SafeDecimal {
    const { base, quote, price } = this.initial;
    if (!this.earnsBase) return base.mul(price).add(quote);
    return quote.isZero() ? base : quote.div(price).add(base);
  }

  /** Prices at which the grid ends, beside those that the user has set. */
  protected moreStops(): readonly GridStop[] {
    return [];
  }

  protected watchStops(): void {
    this.stops.set(
      [...stopOrders(this), ...this.moreStops()].map(({ reason, model, ...stop }) => ({
        ...stop,
        // A grid that earns its base coin buys back the coins that it has sold.
        act: () =>
          this.close(model === BotOrderCloseModel.TO_QUOTE ? { reason, intoEarnCoin: true } : { reason, model }),
      })),
    );
  }
}
