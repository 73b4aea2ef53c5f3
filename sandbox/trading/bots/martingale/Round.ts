import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { MartingalePriceScaleType, MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { MartingaleRoundStatus, RoundInvestmentChange, RoundOrderTag } from '@/lib/trade/wireMartingale';
import type { Market } from '../../markets';
import { MAKER_FEE, type Order, type OrderRequest } from '../../orders';
import type { BotDesk, BotOrigin } from '../Bot';
import { Trail } from '../Trail';
import { firstSpending, type MartingalePlan, type PriceRange, priceAfter, type SafetyBuy } from './martingalePlan';

const RETRY_MS = 1000;
const NOTHING = new SafeDecimal(0);
const ONE = new SafeDecimal(1);

/** Bot that the round belongs to. */
interface Owner {
  readonly market: Market;
  readonly origin: BotOrigin;
  readonly plan: MartingalePlan;
  readonly range: PriceRange;
  has(coin: string): SafeDecimal;
}

const isBuy = ({ side }: Order): boolean => side === 'buy';

/** One round of a martingale bot: buys at falling prices, then sells everything above their average price. */
export class Round {
  readonly orders: Order[] = [];
  status = '';
  endedAt = 0;
  /** Money that the user has put in or taken out during the round. */
  change = { type: '', asked: NOTHING, moved: NOTHING };
  buyTrail?: Trail;
  saleTrail?: Trail;
  /** Money that the round may spend, with fees. */
  private budget = NOTHING;
  private sale?: Order;
  /** Safety buys that were placed, by their index. */
  private readonly placed = new Map<number, Order>();
  private isSelling = false;
  private callOff = () => {};

  constructor(
    private readonly desk: BotDesk,
    private readonly owner: Owner,
    readonly number: number,
    readonly startedAt: number,
    private readonly events: { readonly changed: () => void; readonly sold: () => void },
  ) {}

  get isRunning(): boolean {
    return this.status === MartingaleRoundStatus.running && !this.isSelling;
  }

  /** True after the round's first buy and until its end. */
  get isOpen(): boolean {
    return this.orders.length > 0 && !this.isOver;
  }

  get isOver(): boolean {
    return this.endedAt > 0;
  }

  /** Price at which the round sells; with a trailing sale, the price from which it follows the market. */
  get salePrice(): SafeDecimal {
    return this.isRunning ? this.owner.market.tick.mul(this.target()) : NOTHING;
  }

  get profit(): SafeDecimal {
    return this.sum(({ cost, fee, side }) => (side === 'buy' ? NOTHING.sub(cost) : cost).sub(fee));
  }

  /** Makes the first buy. Answers false where nothing could be bought. */
  begin(budget: SafeDecimal): boolean {
    const price = this.owner.market.tick.mul(this.desk.matching.price(this.owner.market));
    this.budget = budget;
    const first = this.buyNow(RoundOrderTag.first, firstSpending(this.owner.plan, price, budget));
    if (first.filled === 0) {
      this.orders.pop();
      return false;
    }
    this.status = MartingaleRoundStatus.running;
    this.goOn();
    return true;
  }

  /** Buys with money that the user has put in. */
  addMoney(amount: SafeDecimal): void {
    this.noteChange(RoundInvestmentChange.in, amount, amount);
    this.budget = this.budget.add(amount);
    this.buyNow(RoundOrderTag.moneyIn, amount);
    this.goOn();
  }

  noteChange(type: string, asked: SafeDecimal, moved: SafeDecimal): void {
    this.change = { type, asked: this.change.asked.add(asked), moved: this.change.moved.add(moved) };
  }

  /** Called when the bot's price range has changed. */
  keepToRange(): void {
    if (this.owner.plan.subType !== MartingaleSubType.smart_trade) this.layBuys();
    // A buy that already follows the price goes on from its best price.
    else if (this.buyTrail?.best === undefined || !this.isInRange(this.buyTrail.trigger)) this.followDown();
  }

  /** Places the orders that follow a buy. */
  private goOn(): void {
    if (!this.isRunning) return;
    if (this.owner.plan.subType === MartingaleSubType.smart_trade) this.followPrice();
    else {
      this.layBuys();
      this.laySale();
    }
    this.events.changed();
  }

  /** Cancels the round's open orders. */
  clear(): void {
    this.callOff();
    this.buyTrail?.stop();
    this.saleTrail?.stop();
    this.buyTrail = undefined;
    this.saleTrail = undefined;
    for (const order of this.waiting()) this.desk.matching.cancel(order);
  }

  /** Sells all coins of the round, in several tries if necessary, and ends the round. */
  sellOut(status: string, then: () => void): void {
    this.isSelling = true;
    this.clear();
    const amount = this.held();
    if (amount > 0) this.place({ side: 'sell', amount, tag: RoundOrderTag.takeProfit });
    if (this.held() > 0) {
      this.callOff = this.desk.clock.after(RETRY_MS, () => this.sellOut(status, then));
    } else {
      this.end(status);
      then();
    }
  }

  end(status: string): void {
    this.clear();
    this.status = status;
    this.endedAt = this.desk.clock.now();
  }

  waiting(): Order[] {
    return this.orders.filter(({ status }) => status === 'open');
  }

  private layBuys(): void {
    const { plan, market } = this.owner;
    let price = this.firstPrice();
    let left = this.budget.sub(this.sum(({ cost, fee, reserved }) => cost.add(fee).add(reserved), isBuy));
    for (const [index, buy] of plan.safetyBuys.entries()) {
      price = priceAfter(plan, price, buy);
      const steps = price.div(market.tick).floor().toNumber();
      const order = this.placed.get(index);
      if (order?.status === 'open' && !this.isInRange(steps)) this.desk.matching.cancel(order);
      const isThrough = order !== undefined && (order.status === 'open' || order.filled > 0);
      if (isThrough || !this.isInRange(steps)) continue;
      const each = market.tick.mul(steps).mul(market.lot).mul(ONE.add(MAKER_FEE));
      const amount = Math.min(this.amountOf(buy, market.tick.mul(steps)), left.divToInt(each).toNumber());
      if (amount <= 0) continue;
      left = left.sub(each.mul(amount));
      const tag = `${RoundOrderTag.safety}_${index + 1}`;
      const onDone = this.onceFilled(() => this.goOn());
      this.placed.set(index, this.place({ side: 'buy', price: steps, amount, tag, onDone }));
    }
  }

  /** Places one sale of all coins, above the average price of all buys. */
  private laySale(): void {
    const amount = this.held();
    const price = this.target();
    if (this.sale?.status === 'open') {
      if (this.sale.price === price && this.sale.amount - this.sale.filled === amount) return;
      this.desk.matching.cancel(this.sale);
    }
    // A safety buy can be partly filled when this sale is done; its coins are sold as well.
    const onDone = this.onceFilled(() => this.finish());
    this.sale = this.place({ side: 'sell', price, amount, tag: RoundOrderTag.takeProfit, onDone });
  }

  private followPrice(): void {
    this.saleTrail?.stop();
    this.saleTrail = new Trail(this.desk, this.owner.market, {
      way: 'up',
      trigger: this.target(),
      turn: this.owner.plan.profitTrailing,
      act: () => this.finish(),
    });
    this.followDown();
  }

  /** Waits for the price of the next safety buy. */
  private followDown(): void {
    const { plan, market } = this.owner;
    this.buyTrail?.stop();
    this.buyTrail = undefined;
    const index = this.placed.size;
    const buy = plan.safetyBuys[index];
    if (!buy) return;
    const last = this.placed.get(index - 1);
    const trigger = priceAfter(plan, last ? this.average([last]) : this.firstPrice(), buy)
      .div(market.tick)
      .floor()
      .toNumber();
    if (!this.isInRange(trigger)) return;
    const act = () => {
      const spent = this.sum(({ cost, fee }) => cost.add(fee), isBuy);
      const price = market.tick.mul(this.desk.matching.price(market));
      const amount = this.amountOf(buy, price);
      const order = this.buyNow(`${RoundOrderTag.safety}_${index + 1}`, this.budget.sub(spent), amount);
      if (order.filled > 0) this.placed.set(index, order);
      else this.orders.pop();
      this.goOn();
    };
    this.buyTrail = new Trail(this.desk, market, { way: 'down', trigger, turn: buy.trailing, act });
  }

  private finish(): void {
    if (this.isRunning) this.sellOut(MartingaleRoundStatus.finished, this.events.sold);
  }

  /**
   * Runs something after an order was filled. An order can be filled while it is being placed, so this waits until the
   * other orders are placed as well.
   */
  private onceFilled(run: () => void): (order: Order) => void {
    return ({ status }) => {
      if (status === 'closed') this.desk.clock.after(0, run);
    };
  }

  /** Amount of a safety buy, in amount steps. */
  private amountOf({ size }: SafetyBuy, price: SafeDecimal): number {
    const [first] = this.orders;
    if (!first) return 0;
    const { lot } = this.owner.market;
    const isByCost = this.owner.plan.scaleType === MartingalePriceScaleType.custom;
    const amount = isByCost ? first.cost.mul(size).div(price).div(lot) : size.mul(first.filled);
    return amount.floor().toNumber();
  }

  private firstPrice(): SafeDecimal {
    return this.average(this.orders.slice(0, 1));
  }

  /** Price of the sale, above the average price of all buys, in price steps. */
  private target(): number {
    const price = this.average(this.orders.filter(isBuy)).mul(ONE.add(this.owner.plan.takeProfit));
    return price.div(this.owner.market.tick).ceil().toNumber();
  }

  private average(orders: readonly Order[]): SafeDecimal {
    const amount = orders.reduce((sum, { filled }) => sum + filled, 0);
    return SafeDecimal.sum(orders.map(({ cost }) => cost)).div(this.owner.market.lot.mul(amount));
  }

  private isInRange(price: number): boolean {
    const { top = Number.POSITIVE_INFINITY, bottom = 0 } = this.owner.range;
    return price >= bottom && price <= top && price > 0;
  }

  /** Amount of the bot's base coins, in amount steps. */
  private held(): number {
    const { market } = this.owner;
    return this.owner.has(market.base.code).divToInt(market.lot).toNumber();
  }

  private buyNow(tag: string, spending: SafeDecimal, amount?: number): Order {
    return this.place({ side: 'buy', spending, amount, tag });
  }

  private place({
    tag,
    onDone,
    ...request
  }: Pick<OrderRequest, 'side' | 'price' | 'amount' | 'spending'> & { tag: string; onDone?: (order: Order) => void }) {
    const { market, origin } = this.owner;
    const { id, userId } = origin;
    const order = this.desk.matching.place({ market, account: id, userId, ...request, bot: { id, tag, onDone } });
    this.orders.push(order);
    return order;
  }

  private sum(field: (order: Order) => SafeDecimal, which: (order: Order) => boolean = () => true): SafeDecimal {
    return SafeDecimal.sum(this.orders.filter(which).map(field));
  }
}
