import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderClosedReason, OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { Market } from '../../markets';
import type { Order, OrderRequest } from '../../orders';
import type { BotCalls, BotDesk, BotOrigin, CloseWish } from '../Bot';
import { StopWatch } from '../StopWatch';
import type { Trail } from '../Trail';
import { NOTHING, TimedBot } from '../timed/TimedBot';
import { timedCalls } from '../timed/timedCalls';

/** Order that waits for its price. Its money or coins are set aside at the start; it trades once, and ends. */
export abstract class ConditionalBot extends TimedBot {
  /** Time at which the price came to the trigger. */
  triggeredAt = 0;
  protected readonly stops: StopWatch;
  protected trail?: Trail;
  private spent = NOTHING;

  constructor(desk: BotDesk, origin: BotOrigin, market: Market) {
    super(desk, origin, market);
    this.stops = new StopWatch(desk, market);
  }

  get calls(): BotCalls {
    return { 'GET exchange_orders': timedCalls(this)['GET exchange_orders'] ?? (() => []) };
  }

  override waiting(): Order[] {
    return this.orders.filter(({ status }) => status === 'open');
  }

  cost(): SafeDecimal {
    return this.spent;
  }

  override close(wish: CloseWish): void {
    this.clear();
    super.close(wish);
  }

  protected setAside(coin: string, amount: SafeDecimal): void {
    this.bringIn({ [coin]: amount });
    this.spent = coin === this.market.quote.code ? amount : amount.mul(this.price);
  }

  /** Gives back the rest of a buy that cost less than was set aside. */
  protected returnRest(): void {
    const rest = this.quoteAmount;
    this.giveBack(this.market.quote.code, rest);
    this.spent = this.spent.sub(rest);
  }

  protected noteTrigger(): void {
    this.triggeredAt = this.now();
    this.desk.changed(this);
  }

  protected placeLimit(request: Pick<OrderRequest, 'side' | 'price' | 'amount'>, onFilled: () => void): Order {
    const { market } = this;
    const { id, userId } = this.origin;
    const onDone = ({ status }: Order) => {
      if (status === 'closed' && this.status === OrderExternalStatus.open) onFilled();
    };
    const bot = { id, tag: 'conditional', feeFromBought: true, onDone };
    const order = this.desk.matching.place({ market, account: id, userId, ...request, bot });
    this.orders.push(order);
    return order;
  }

  /** Ends the bot after its trade. */
  protected complete(isSold: boolean, reason?: OrderClosedReason): void {
    this.startClosing({ reason: reason ?? OrderClosedReason.closed });
    // A bot that ends after its trade needs no reason for its end.
    if (!reason) this.closeReason = '';
    this.clear();
    this.end(isSold);
  }

  private clear(): void {
    this.stops.clear();
    this.trail?.stop();
    for (const order of this.waiting()) this.desk.matching.cancel(order);
  }
}
