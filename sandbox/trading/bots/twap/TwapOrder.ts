import { SECOND } from '@/lib/common/durations';
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireSlicedOrderData } from '@/lib/trade/wireBotData';
import { OrderClosedReason, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { Market } from '../../markets';
import type { BotCalls, BotDesk, BotOrigin } from '../Bot';
import { TimedBot } from '../timed/TimedBot';
import { slicedData, timedCalls } from '../timed/timedCalls';

export interface TwapPlan {
  readonly side: 'buy' | 'sell';
  /** Amount to spend: quote coins for a buy, base coins for a sale. */
  readonly total: SafeDecimal;
  readonly pieces: number;
  /** Time between two parts of the order, in seconds. */
  readonly interval: number;
}

/** Large order that is traded in equal parts over time. All its coins are set aside at the start. */
export class TwapOrder extends TimedBot {
  /** Number of parts whose time has come. */
  private done = 0;
  private readonly startWorth: SafeDecimal;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    readonly plan: TwapPlan,
  ) {
    super(desk, origin, market);
    this.startWorth = plan.side === 'buy' ? plan.total : plan.total.mul(this.price);
    this.setAside();
    this.start();
  }

  get calls(): BotCalls {
    return timedCalls(this);
  }

  cost(): SafeDecimal {
    return this.startWorth;
  }

  override tryAgain(): void {
    if (this.canRetry) this.setAside();
    super.tryAgain();
    this.done = 0;
    this.orders.length = 0;
  }

  protected begin(): void {
    this.go(OrderInnerStatus.running);
    this.tradePiece();
  }

  protected data(): WireSlicedOrderData {
    const { side, total, pieces, interval } = this.plan;
    return { ...slicedData(this), side, interval, total_times: pieces, total_volume: total.toString() };
  }

  private setAside(): void {
    const { side, total } = this.plan;
    const { base, quote } = this.market;
    this.bringIn({ [(side === 'buy' ? quote : base).code]: total });
  }

  private tradePiece(): void {
    const { side, pieces, interval } = this.plan;
    const { market } = this;
    // Coins left over from rounding are added to the following parts.
    const size = (side === 'buy' ? this.quoteAmount : this.baseAmount).div(pieces - this.done);
    this.done += 1;
    if (side === 'buy') this.trade({ side, spending: size }, 'twap');
    else {
      const amount = size.divToInt(market.lot).toNumber();
      if (amount > 0) this.trade({ side, amount }, 'twap');
    }
    this.noteMoment();
    if (this.done < pieces) {
      this.next(interval * SECOND, () => this.tradePiece());
      this.desk.changed(this);
    } else {
      this.startClosing({ reason: OrderClosedReason.closed });
      // A completed order needs no reason for its end.
      this.closeReason = '';
      this.end(false);
    }
  }
}
