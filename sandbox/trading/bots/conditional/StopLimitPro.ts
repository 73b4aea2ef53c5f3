import type { WireStopLimitData, WireStopLimitProData } from '@/lib/trade/wireBotData';
import { OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { Market } from '../../markets';
import type { Order } from '../../orders';
import type { BotDesk, BotOrigin } from '../Bot';
import type { StartCondition } from '../newBot';
import { NOTHING } from '../timed/TimedBot';
import { ConditionalBot } from './ConditionalBot';

export interface StopLimitPlan {
  readonly side: 'buy' | 'sell';
  readonly condition: StartCondition;
  /** Limit price in price steps; `amount` is in amount steps. */
  readonly price: number;
  readonly amount: number;
}

/**
 * Places a limit order when the price reaches a trigger. The part that isn't filled at once stays in the order book.
 */
export class StopLimitPro extends ConditionalBot {
  protected order?: Order;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    readonly plan: StopLimitPlan,
  ) {
    super(desk, origin, market);
    const { side, price, amount } = plan;
    const base = market.lot.mul(amount);
    if (side === 'sell') this.setAside(market.base.code, base);
    else this.setAside(market.quote.code, base.mul(market.tick).mul(price));
    this.start();
  }

  protected begin(): void {
    const { price, direction } = this.plan.condition;
    this.go(OrderInnerStatus.conditionLock);
    this.waitFor(this.market, direction > 0 ? { high: price } : { low: price }, () => this.fire());
  }

  protected data(): WireStopLimitProData {
    const { market, order, triggeredAt } = this;
    const { side, price, amount, condition } = this.plan;
    return {
      side,
      condition: market.tick.mul(condition.price).toString(),
      condition_direction: String(condition.direction),
      price: market.tick.mul(price).toString(),
      amount: market.lot.mul(amount).toString(),
      filled_amount: market.lot.mul(order?.filled ?? 0).toString(),
      filled_value: (order?.cost ?? NOTHING).toString(),
      trigger_time: triggeredAt,
    };
  }

  private fire(): void {
    const { side, price, amount } = this.plan;
    this.noteTrigger();
    this.step = OrderInnerStatus.createOrder;
    this.order = this.placeLimit({ side, price, amount }, () => this.complete(false));
    this.desk.changed(this);
  }
}

/**
 * A stop limit with the record of the first generation. It ends as closed if its order was filled, and as canceled
 * otherwise.
 */
export class FirstStopLimit extends StopLimitPro {
  protected override data(): WireStopLimitData {
    const { side, condition, price, amount, filled_amount, filled_value } = super.data();
    return { side, stop: condition, limit: price, amount, filled_amount, filled_value };
  }

  protected override endClosing(): void {
    super.endClosing();
    if (this.order?.status !== 'closed') return;
    this.status = OrderExternalStatus.closed;
    this.desk.changed(this);
  }
}
