import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PairedInfoTag } from '@/lib/trade/wireBotSettings';
import type { Market } from '../../markets';
import type { Matching } from '../../matching';
import type { BotMark, Order } from '../../orders';
import { type Fill, fillOf, type Pair } from '../fills';

/** Between two neighbouring prices: buys at the lower one, sells at the upper one, and again. */
interface Cell {
  readonly low: number;
  readonly high: number;
  readonly index: number;
  bought?: Fill;
  order?: Order;
}

/** The waiting orders of a grid and the pairs that they made. */
export class GridWork {
  /** Finished pairs, oldest first. */
  readonly pairs: Pair[] = [];
  /** Of the finished pairs, after fees. */
  profit = new SafeDecimal(0);
  fees = new SafeDecimal(0);
  placed = 0;
  private cells: Cell[] = [];

  constructor(
    private readonly market: Market,
    private readonly matching: Matching,
    private readonly owner: { id: string; userId: string },
    private readonly onFilled: (order: Order) => void,
  ) {}

  /** The price at `gap` stays without an order. What is sold above it was had for `basis` each. */
  lay(prices: readonly number[], gap: number, volume: number, basis: SafeDecimal, at: number): void {
    const amount = this.market.lot.mul(volume);
    const opening = {
      market: this.market,
      id: '',
      tag: PairedInfoTag.VIRTUAL_OPEN,
      side: 'buy',
      type: 'market',
      price: basis,
      amount,
      cost: basis.mul(amount),
      fee: new SafeDecimal(0),
      at,
      lastTradeAt: at,
    } as const;
    this.cells = prices
      .slice(0, -1)
      .map((low, index) => ({ low, high: prices[index + 1] ?? low, index, bought: index < gap ? undefined : opening }));
    for (const cell of this.cells) this.work(cell, volume);
  }

  clear(): void {
    const orders = this.waiting();
    this.cells = [];
    for (const order of orders) this.matching.cancel(order);
  }

  waiting(): Order[] {
    return this.cells.flatMap(({ order }) => (order?.status === 'open' ? [order] : []));
  }

  /** Its pairs, the latest first, if wanted with the buys whose sale is still waiting. */
  latest(withHalves: boolean): Pair[] {
    const pairs = [...this.pairs, ...(withHalves ? this.halves() : [])].reverse();
    return pairs.sort((one, other) => lastTradeAt(other) - lastTradeAt(one));
  }

  private halves(): Pair[] {
    return this.cells.flatMap(({ bought }) =>
      bought && bought.tag !== PairedInfoTag.VIRTUAL_OPEN ? [{ buy: bought }] : [],
    );
  }

  private work(cell: Cell, amount: number): void {
    const side = cell.bought ? 'sell' : 'buy';
    const tag = `grid_${cell.index}`;
    const bot: BotMark = { id: this.owner.id, tag, onDone: (order) => this.goOn(cell, order) };
    const price = side === 'buy' ? cell.low : cell.high;
    const { id: account, userId } = this.owner;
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
    if (cell.bought) this.finish(cell.bought, fill);
    cell.bought = cell.bought ? undefined : fill;
    this.work(cell, order.amount);
    this.onFilled(order);
  }

  private finish(buy: Fill, sell: Fill): void {
    this.pairs.push({ buy, sell });
    const fees = buy.fee.add(sell.fee);
    this.fees = this.fees.add(fees);
    this.profit = this.profit.add(sell.cost.sub(buy.cost).sub(fees));
  }
}

function lastTradeAt({ buy, sell }: Pair): number {
  return (sell ?? buy).lastTradeAt;
}
