/*
 * Keeps orders that wait for the market to meet a sloped line, and places a market order through
 * the account's `orders` when it does. Drawing an order stores it, reports it and starts a watch
 * at the line's present price; a timer renews that watch as the line moves on. Each change of
 * status after that goes through `end`, which first stops the pending watch and timer. Finished
 * orders stay in the list.
 */
import { MINUTE } from '@/lib/common/durations';
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  CustomOrderType,
  FuturePositionSide,
  OrderPositionMode,
  OrderSourceType,
  TrendOrderStatus,
} from '@/lib/futures/wireFutures';
import { Refusal } from '../../service';
import type { Side } from '../quotes';
import type { Contract } from './Contract';
import type { FuturesAccount, FuturesDesk } from './FuturesAccount';

/** A line on the price chart that begins at the time of its order. */
interface Line {
  readonly from: SafeDecimal;
  readonly to: SafeDecimal;
  /**
   * Time the line takes from `from` to `to`, counted from the order's `createdAt`.
   */
  readonly ms: number;
}

interface DrawnOrderRequest {
  readonly contract: Contract;
  readonly side: Side;
  readonly amount: SafeDecimal;
  readonly line: Line;
}

export interface DrawnOrder extends DrawnOrderRequest {
  readonly id: string;
  readonly createdAt: number;
  /** "running" while the order waits, then "triggered", "canceled", "failed", or "expired" at the end of the line. */
  status: string;
  /**
   * Stops the present price watch and timer; `watch` replaces it at each step.
   */
  callOff: () => void;
}

const UNKNOWN_ORDER = 40_020_307;
/** Time after which the price on the line is calculated again. */
const STEP_MS = MINUTE;

/** Orders that are placed when the price comes to a line that the user has drawn. */
export class DrawnOrders {
  /** Drawn orders of the account, oldest first. */
  readonly all: DrawnOrder[] = [];

  constructor(
    private readonly desk: FuturesDesk,
    private readonly account: FuturesAccount,
  ) {}

  get running(): DrawnOrder[] {
    return this.all.filter(({ status }) => status === TrendOrderStatus.running);
  }

  find(id: string | undefined): DrawnOrder {
    const order = this.all.find((each) => each.id === id);
    if (!order) throw new Refusal(UNKNOWN_ORDER, `There is no drawn order ${id}`);
    return order;
  }

  /**
   * The order returned may be triggered or failed already, if the price is on the line at once.
   * Margin is checked only when it fires, by `place`.
   */
  draw(request: DrawnOrderRequest): DrawnOrder {
    const { clock, matching, nextId } = this.desk;
    const status = TrendOrderStatus.running;
    const order: DrawnOrder = { ...request, id: nextId(), createdAt: clock.now(), status, callOff: () => {} };
    this.all.push(order);
    this.desk.tell.drawn(this.account.owner, order);
    const { market } = order.contract;
    // Which side the line lies on is settled once, in ticks, and kept for later steps. So a line
    // that has passed the price by the next step still fires.
    this.watch(order, request.line.from.div(market.tick).gte(matching.price(market)));
    return order;
  }

  cancel(order: DrawnOrder): void {
    if (order.status !== TrendOrderStatus.running) throw new Refusal(UNKNOWN_ORDER, 'The order is through already');
    this.end(order, 'canceled');
  }

  private watch(order: DrawnOrder, isAbove: boolean): void {
    const { clock, matching } = this.desk;
    const { contract, line, createdAt } = order;
    const gone = clock.now() - createdAt;
    if (gone > line.ms) {
      this.end(order, 'expired');
      return;
    }
    // A line from 100 to 160 over 60 minutes stands at 115 after 15; with a tick of 0.5 that is
    // 230 steps.
    const now = line.to.sub(line.from).mul(gone).div(line.ms).add(line.from);
    const steps = now.div(contract.market.tick).toDP(0).toNumber();
    const price = matching.price(contract.market);
    if (isAbove ? price >= steps : price <= steps) {
      this.fire(order);
      return;
    }
    const edges = isAbove ? { high: steps } : { low: steps };
    const callOffs = [
      matching.watch(contract.market, edges, () => this.fire(order)),
      clock.after(STEP_MS, () => {
        // Without this the price watch at the line's earlier level would stay active beside the
        // new one.
        order.callOff();
        this.watch(order, isAbove);
      }),
    ];
    order.callOff = () => {
      for (const callOff of callOffs) callOff();
    };
  }

  private fire(order: DrawnOrder): void {
    const { contract, side, amount } = order;
    const { LONG, SHORT, BOTH } = FuturePositionSide;
    const opened = side === 'buy' ? LONG : SHORT;
    // With separate long and short positions, a buy is for the long one and a sell for the short
    // one.
    const positionSide = this.account.settings.mode === OrderPositionMode.OPENCLOSE ? opened : BOTH;
    // Ends the wait before placing, so neither watch nor timer can fire the order again. A refusal
    // then turns "triggered" into "failed"; other errors are passed on.
    this.end(order, TrendOrderStatus.triggered);
    try {
      const type = CustomOrderType.MARKET_QTY;
      this.account.orders.place({ contract, type, side, positionSide, amount, source: OrderSourceType.TRIGGER });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      this.end(order, 'failed');
    }
  }

  private end(order: DrawnOrder, status: string): void {
    order.callOff();
    order.status = status;
    this.desk.tell.drawn(this.account.owner, order);
  }
}
