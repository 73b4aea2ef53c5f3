import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PairedInfoTag } from '@/lib/trade/wireBotSettings';
import type { Market } from '../../markets';
import type { Matching } from '../../matching';
import type { BotMark, Order } from '../../orders';
import type { Side } from '../../quotes';
import { endOf, type Fill, fillOf, type Pair } from '../fills';

/**
 * Two neighbouring prices of a grid, in price steps. The grid buys at the lower and sells at the upper one, again and
 * again.
 */
export interface Rung {
  readonly low: number;
  readonly high: number;
  /** Amount per order, in amount steps. */
  readonly amount: number;
}

export interface Layout {
  /** Rungs of the grid, from the lowest price up. */
  readonly rungs: readonly Rung[];
  /** Index of the first rung that begins with a sale. The price below that rung has no order. */
  readonly gap: number;
}

interface Cell extends Rung {
  readonly index: number;
  /** Side of the order that completes a pair. */
  readonly last: Side;
  next: Side;
  /** First order of a pair that isn't complete yet. */
  half?: Fill;
  order?: Order;
}

export interface FinishedPair {
  readonly buy: Fill;
  readonly sell: Fill;
}

const NOTHING = new SafeDecimal(0);

const opposite = (side: Side): Side => (side === 'buy' ? 'sell' : 'buy');

/** Open orders of a grid, and the pairs that its filled orders make. */
export class GridWork {
  /** Pairs of a buy and a sale that are both filled, the oldest first. */
  readonly pairs: FinishedPair[] = [];
  /** Profit of the complete pairs, after fees. */
  profit = NOTHING;
  fees = NOTHING;
  /** Value of the fees in the base coin. */
  feesInBase = NOTHING;
  placed = 0;
  private cells: Cell[] = [];

  constructor(
    private readonly market: Market,
    private readonly matching: Pick<Matching, 'covers' | 'place' | 'cancel'>,
    private readonly owner: { id: string; userId: string },
    /**
     * Side of the order that completes each pair. Grids that earn the base coin sell first and buy last. Undefined for
     * a grid that starts without coins: its pairs begin with whichever order is filled first.
     */
    private readonly lastSide: Side | undefined,
    /** Called for each filled order, with the pair that it has completed. */
    private readonly onFilled: (order: Order, pair?: FinishedPair) => void,
  ) {}

  /**
   * Places all orders. Coins that the grid starts with count as bought or sold at `price`, or without it, at the other
   * price of their rung.
   */
  lay({ rungs, gap }: Layout, at: number, price?: SafeDecimal): void {
    this.cells = rungs.map((rung, index) => this.cellOf(rung, index, index < gap ? 'buy' : 'sell', at, price));
    for (const cell of this.cells) this.work(cell);
  }

  /** Adds a rung above all others. It begins with a sale. */
  add(rung: Rung, at: number): void {
    const cell = this.cellOf(rung, this.cells.length, 'sell', at);
    this.cells.push(cell);
    this.work(cell);
  }

  /**
   * Changes the amount of all orders and keeps their prices. Pairs that aren't complete count as begun with the new
   * amount.
   */
  resize(amount: number, at: number): void {
    const cells = this.cells.map(
      (cell): Cell => ({
        ...cell,
        amount,
        order: undefined,
        half: cell.half && this.opening(amount, cell.half.price, at, cell.last),
      }),
    );
    this.clear();
    this.cells = cells;
    for (const cell of cells) this.work(cell);
  }

  get isLaid(): boolean {
    return this.cells.length > 0;
  }

  get highest(): Rung | undefined {
    return this.cells.at(-1);
  }

  clear(): void {
    const orders = this.waiting();
    this.cells = [];
    for (const order of orders) this.matching.cancel(order);
  }

  waiting(): Order[] {
    return this.cells.flatMap(({ order }) => (order?.status === 'open' ? [order] : []));
  }

  /** Pairs of the grid, the latest first; `withHalves` adds pairs whose second order is still open. */
  latest(withHalves: boolean): Pair[] {
    const pairs = [...this.pairs, ...(withHalves ? this.halves() : [])].reverse();
    return pairs.sort((one, other) => endOf(other) - endOf(one));
  }

  private halves(): Pair[] {
    return this.cells.flatMap(({ half }) => (half && half.tag !== PairedInfoTag.VIRTUAL_OPEN ? [pairOf(half)] : []));
  }

  private cellOf(rung: Rung, index: number, next: Side, at: number, price?: SafeDecimal): Cell {
    const last = this.lastSide ?? opposite(next);
    const had = price ?? this.market.tick.mul(last === 'sell' ? rung.low : rung.high);
    return { ...rung, index, next, last, half: next === last ? this.opening(rung.amount, had, at, last) : undefined };
  }

  private opening(steps: number, price: SafeDecimal, at: number, last: Side): Fill {
    const amount = this.market.lot.mul(steps);
    return {
      market: this.market,
      id: '',
      tag: PairedInfoTag.VIRTUAL_OPEN,
      side: opposite(last),
      type: 'market',
      price,
      amount,
      cost: price.mul(amount),
      fee: NOTHING,
      at,
      lastTradeAt: at,
    };
  }

  private work(cell: Cell): void {
    const { next: side, amount, low, high, index } = cell;
    const bot: BotMark = { id: this.owner.id, tag: `grid_${index}`, onDone: (order) => this.goOn(cell, order) };
    const { id: account, userId } = this.owner;
    const price = side === 'buy' ? low : high;
    const request = { market: this.market, account, userId, side, price, amount, bot } as const;
    // Where the grid earns hardly more than its fees, the coins can fall just short of an order. The grid then goes on
    // without it.
    if (!this.matching.covers(request)) return;
    this.placed++;
    const order = this.matching.place(request);
    // An order that was filled at once has already been replaced by the next one.
    if (order.status === 'open') cell.order = order;
  }

  private goOn(cell: Cell, order: Order): void {
    if (!this.cells.includes(cell) || order.status !== 'closed') return;
    const fill = fillOf(order);
    const { half } = cell;
    cell.half = undefined;
    const pair = half && (fill.side === 'sell' ? { buy: half, sell: fill } : { buy: fill, sell: half });
    if (pair) this.finish(pair, fill.price);
    else if (fill.side !== cell.last) cell.half = fill;
    cell.next = opposite(fill.side);
    this.work(cell);
    this.onFilled(order, pair);
  }

  private finish(pair: FinishedPair, price: SafeDecimal): void {
    const { buy, sell } = pair;
    this.pairs.push(pair);
    const fees = buy.fee.add(sell.fee);
    this.fees = this.fees.add(fees);
    this.feesInBase = this.feesInBase.add(fees.div(price));
    this.profit = this.profit.add(sell.cost.sub(buy.cost).sub(fees));
  }
}

function pairOf(half: Fill): Pair {
  return half.side === 'buy' ? { buy: half } : { sell: half };
}
