import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PairedInfoTag } from '@/lib/trade/wireBotSettings';
import type { Market } from '../../markets';
import type { Matching } from '../../matching';
import type { BotMark, Order } from '../../orders';
import type { Side } from '../../quotes';
import { endOf, type Fill, fillOf, type Pair } from '../fills';

/** Between two neighbouring prices: buys at the lower one, sells at the upper one, and again. */
export interface Rung {
  readonly low: number;
  readonly high: number;
  /** In amount steps. */
  readonly amount: number;
}

export interface Layout {
  /** From the lowest up. */
  readonly rungs: readonly Rung[];
  /** From this one on they begin with a sale. The price below it stays without an order. */
  readonly gap: number;
}

interface Cell extends Rung {
  readonly index: number;
  /** The side that finishes its pairs. */
  readonly last: Side;
  next: Side;
  /** The first half of the pair that it is at. */
  half?: Fill;
  order?: Order;
}

export interface FinishedPair {
  readonly buy: Fill;
  readonly sell: Fill;
}

const NOTHING = new SafeDecimal(0);

const opposite = (side: Side): Side => (side === 'buy' ? 'sell' : 'buy');

/** The waiting orders of a grid and the pairs that they made. */
export class GridWork {
  /** Finished pairs, oldest first. */
  readonly pairs: FinishedPair[] = [];
  /** Of the finished pairs, after fees. */
  profit = NOTHING;
  fees = NOTHING;
  /** What the fees were worth in the base coin. */
  feesInBase = NOTHING;
  placed = 0;
  private cells: Cell[] = [];

  constructor(
    private readonly market: Market,
    private readonly matching: Pick<Matching, 'covers' | 'place' | 'cancel'>,
    private readonly owner: { id: string; userId: string },
    /**
     * The side that finishes a pair: grids that earn the base coin sell first. Without one, each pair begins with the
     * order that comes first: the grid has nothing at its start.
     */
    private readonly lastSide: Side | undefined,
    /** Hears of each filled order, with the pair that it has finished. */
    private readonly onFilled: (order: Order, pair?: FinishedPair) => void,
  ) {}

  /** The coins that the grid begins with count as had for this price each, or for the other price of their rung. */
  lay({ rungs, gap }: Layout, at: number, price?: SafeDecimal): void {
    this.cells = rungs.map((rung, index) => this.cellOf(rung, index, index < gap ? 'buy' : 'sell', at, price));
    for (const cell of this.cells) this.work(cell);
  }

  /** One more above all others, which begins with a sale. */
  add(rung: Rung, at: number): void {
    const cell = this.cellOf(rung, this.cells.length, 'sell', at);
    this.cells.push(cell);
    this.work(cell);
  }

  /** Goes on at the same prices, with another amount for each order. What was traded last counts for the new amount. */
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

  /** Its pairs, the latest first, if wanted with those whose second half is still waiting. */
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
    // Where steps are as small as their fees, the last cent can be missing: the grid goes on without this order.
    if (!this.matching.covers(request)) return;
    this.placed++;
    const order = this.matching.place(request);
    // An order that was filled at once has its successor already.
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
