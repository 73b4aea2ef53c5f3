import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FuturePositionSide } from '@/lib/futures/wireFutures';
import { CONTRACT_FEE, CONTRACT_MAKER_FEE } from '../../contractTerms';
import type { Contract } from '../../futures/Contract';
import type { FuturesAccount } from '../../futures/FuturesAccount';
import { counted } from '../../futures/Position';
import type { Order, OrderRequest } from '../../orders';
import type { BotDesk } from '../Bot';

const NOTHING = new SafeDecimal(0);

/**
 * Orders of a grid on a contract. The market is only watched for the nearest ones. Orders are filled even when the
 * margin is too small; the exchange then closes the position at the liquidation price that the user was told.
 */
export class ContractBook {
  /** Value of everything that was bought and sold, in the quote coin. */
  turnover = NOTHING;
  private readonly waiting = new Set<Order>();
  private callOff = () => {};
  private isBusy = false;

  constructor(
    private readonly desk: BotDesk,
    private readonly account: FuturesAccount,
    private readonly contract: Contract,
    /** Side of the position that the orders belong to. */
    private readonly leg: FuturePositionSide,
    private readonly nextId: () => number,
  ) {}

  covers(): boolean {
    return true;
  }

  /** Places an order that fills at its price or a better one; without a price it fills at once. */
  place(request: OrderRequest): Order {
    const order: Order = {
      ...request,
      id: this.nextId(),
      createdAt: this.desk.clock.now(),
      amount: request.amount ?? 0,
      filled: 0,
      cost: NOTHING,
      fee: NOTHING,
      feeRate: CONTRACT_MAKER_FEE,
      reserved: NOTHING,
      status: 'open',
      lastTradeAt: 0,
    };
    const now = this.desk.matching.price(this.contract.market);
    if (order.price === undefined || isReached(order, now)) this.fill(order, now, CONTRACT_FEE);
    else {
      this.waiting.add(order);
      this.watch();
    }
    return order;
  }

  cancel(order: Order): void {
    if (!this.waiting.delete(order)) return;
    order.status = 'canceled';
    this.watch();
  }

  /** Changes several orders, and checks the market only once after that. */
  together(run: () => void): void {
    const wasBusy = this.isBusy;
    this.isBusy = true;
    try {
      run();
    } finally {
      this.isBusy = wasBusy;
      this.watch();
    }
  }

  private watch(): void {
    if (this.isBusy) return;
    this.callOff();
    const [low, high] = [this.nearest('buy')?.price, this.nearest('sell')?.price];
    if (low === undefined && high === undefined) return;
    this.callOff = this.desk.matching.watch(this.contract.market, { low, high }, () => this.meet());
  }

  /** Fills the orders that the price has reached, in the sequence in which it has passed them. */
  private meet(): void {
    const now = this.desk.matching.price(this.contract.market);
    const next = () => [this.nearest('buy'), this.nearest('sell')].find((order) => order && isReached(order, now));
    this.together(() => {
      for (let order = next(); order; order = next()) {
        this.waiting.delete(order);
        this.fill(order, order.price ?? now, CONTRACT_MAKER_FEE);
      }
    });
  }

  private nearest(side: Order['side']): Order | undefined {
    let found: Order | undefined;
    for (const order of this.waiting) {
      if (order.side !== side) continue;
      const [price = 0, best] = [order.price, found?.price];
      if (best === undefined || (side === 'buy' ? price > best : price < best)) found = order;
    }
    return found;
  }

  private fill(order: Order, steps: number, feeRate: string): void {
    const { contract, leg, account } = this;
    const { market } = contract;
    const [amount, price] = [market.lot.mul(order.amount), market.tick.mul(steps)];
    account.trade({ contract, side: order.side, leg, amount, price, feeRate });
    order.filled = order.amount;
    order.cost = amount.mul(price);
    order.fee = counted(order.cost.mul(feeRate));
    order.feeRate = feeRate;
    this.turnover = this.turnover.add(order.cost);
    order.status = 'closed';
    order.lastTradeAt = this.desk.clock.now();
    account.changed();
    order.bot?.onDone?.(order);
  }
}

const isReached = ({ side, price = 0 }: Order, now: number): boolean => (side === 'buy' ? now <= price : now >= price);
