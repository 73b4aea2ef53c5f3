import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';
import type { Order } from '../../orders';
import type { Bot, BotDesk } from '../Bot';
import { QUOTE, type Share } from './rebalancePlan';

const NOTHING = new SafeDecimal(0);
/** Factor on sales that must bring a certain amount, for fees and price changes. */
const MARGIN = '1.002';

/** Coin that the bot has, or has had earlier. */
export interface Position extends Share {
  /** True for a coin that was removed from the portfolio. */
  isDeleted: boolean;
  triggeredAt: number;
  /** Cost of the coins that the bot still has. */
  paid: SafeDecimal;
  /** Price and amount of the first buy. */
  first?: { readonly price: SafeDecimal; readonly amount: SafeDecimal };
  /** Average price of the last sale. */
  soldAt?: SafeDecimal;
}

type Held = Position & { market: Market };
const isHeld = (position: Position): position is Held => position.market !== undefined;

/** Coins of a rebalance bot: their target shares, their value, and the trades that bring them back to these shares. */
export class Basket {
  positions: Position[];
  /** Gains of all sales over the cost of the coins sold. */
  earned = NOTHING;
  placed = 0;

  constructor(
    private readonly desk: BotDesk,
    private readonly bot: Pick<Bot, 'origin' | 'has'>,
    shares: readonly Share[],
  ) {
    this.positions = shares.map((share) => newPosition(share));
  }

  /** Coins that are in the portfolio now. */
  get live(): Position[] {
    return this.positions.filter(({ isDeleted }) => !isDeleted);
  }

  /** Markets of all coins that the bot has or has had. */
  get markets(): Market[] {
    return this.held.map(({ market }) => market);
  }

  get cash(): SafeDecimal {
    return this.bot.has(QUOTE);
  }

  /** Money that belongs to no coin of the portfolio. */
  get loose(): SafeDecimal {
    return this.live.some(({ coin }) => coin === QUOTE) ? NOTHING : this.cash;
  }

  get worth(): SafeDecimal {
    return this.held.reduce((sum, position) => sum.add(this.valueOf(position)), this.cash);
  }

  /** Coins that were removed from the portfolio, but whose amounts are too small to sell. */
  get leftovers(): Position[] {
    return this.positions.filter(({ isDeleted, coin }) => isDeleted && coin !== QUOTE && this.bot.has(coin).gt(0));
  }

  priceOf({ market }: Share): SafeDecimal {
    return market ? market.tick.mul(this.desk.matching.price(market)) : new SafeDecimal(1);
  }

  /**
   * Value of a coin in the quote coin. Where the quote coin is in the portfolio itself, all money of the bot counts as
   * its value.
   */
  valueOf(position: Position): SafeDecimal {
    return this.bot.has(position.coin).mul(this.priceOf(position));
  }

  /** Largest difference between a coin's share and its target, as a fraction. */
  get drift(): SafeDecimal {
    const { worth } = this;
    return SafeDecimal.max(
      0,
      ...this.live.map((position) => this.valueOf(position).div(worth).sub(position.percent).abs()),
    );
  }

  /**
   * Changes the portfolio. Coins that stay keep their past figures; removed coins are sold with the next call of
   * `balance`.
   */
  change(shares: readonly Share[]): void {
    const find = ({ coin }: Share) => this.positions.find((position) => position.coin === coin);
    const gone = this.positions.filter(({ coin, first }) => first && shares.every((share) => share.coin !== coin));
    const stay = shares.map((share) => ({ ...(find(share) ?? newPosition(share)), ...share, isDeleted: false }));
    this.positions = [...stay, ...gone.map((position) => ({ ...position, isDeleted: true }))];
  }

  /** Whether a trade that is large enough for the market would bring the shares nearer to their targets. */
  get canBalance(): boolean {
    const gaps = this.gaps();
    return gaps.some(({ gap }) => gap.lt(0)) || gaps.some(({ market }) => this.cash.gte(market.minCost));
  }

  /** Sells coins whose share is too large, then buys those whose share is too small. */
  balance(): Order[] {
    const gaps = this.gaps();
    const sales = gaps.filter(({ gap }) => gap.lt(0)).map((position) => this.sell(position, position.gap.abs()));
    const buys = gaps.filter(({ gap }) => gap.gt(0)).map((position) => this.buy(position, position.gap));
    return filled([...sales, ...buys]);
  }

  /** Spends an amount on all coins, by their shares. */
  spread(sum: SafeDecimal): Order[] {
    const coins = this.held.filter(({ isDeleted }) => !isDeleted);
    return filled(coins.map((position) => this.buy(position, sum.mul(position.percent))));
  }

  /** Sells the same part of every coin, until the money is enough. */
  raise(sum: SafeDecimal): Order[] {
    const part = sum.mul(MARGIN).div(this.worth);
    const orders = this.held.map((position) => this.sell(position, this.valueOf(position).mul(part)));
    // Sales that were too small for the market are missing, so the largest positions make up for them.
    const lacks = () => sum.sub(this.cash);
    const largest = [...this.held].sort((one, other) => this.valueOf(other).comparedTo(this.valueOf(one)));
    for (const position of largest) {
      if (lacks().gt(0))
        orders.push(this.sell(position, SafeDecimal.max(lacks().mul(MARGIN), position.market.minCost)));
    }
    return filled(orders);
  }

  /** Sells all coins, even amounts below the smallest order. Answers whether nothing is left that can be sold. */
  clear(): boolean {
    for (const position of this.held) this.sellLots(position, this.lotsOf(position));
    return this.held.every((position) => this.lotsOf(position) === 0);
  }

  private get held(): Held[] {
    return this.positions.filter(isHeld);
  }

  /** Differences between the coins' values and their targets, without those that are too small to trade. */
  private gaps() {
    const { worth } = this;
    return this.held
      .map((position) => {
        const target = position.isDeleted ? NOTHING : worth.mul(position.percent);
        return { ...position, gap: target.sub(this.valueOf(position)) };
      })
      .filter(({ gap, market }) => gap.abs().gte(market.minCost));
  }

  private lotsOf({ coin, market }: Held): number {
    return this.bot.has(coin).divToInt(market.lot).toNumber();
  }

  private sell(position: Held, value: SafeDecimal): Order | undefined {
    if (value.lt(position.market.minCost)) return undefined;
    const lots = value.div(this.priceOf(position)).div(position.market.lot).ceil().toNumber();
    return this.sellLots(position, Math.min(lots, this.lotsOf(position)));
  }

  private sellLots(position: Held, amount: number): Order | undefined {
    if (amount <= 0) return undefined;
    const had = this.bot.has(position.coin);
    const order = this.place(position, { side: 'sell', amount });
    const sold = position.market.lot.mul(order.filled);
    const known = this.known(position);
    const paid = known.paid.mul(sold).div(had);
    known.paid = known.paid.sub(paid);
    this.earned = this.earned.add(order.cost).sub(order.fee).sub(paid);
    if (order.filled > 0) known.soldAt = order.cost.div(sold);
    return order;
  }

  private buy(position: Held, value: SafeDecimal): Order | undefined {
    const spending = SafeDecimal.min(value, this.cash);
    if (spending.lt(position.market.minCost)) return undefined;
    const order = this.place(position, { side: 'buy', spending });
    const known = this.known(position);
    known.paid = known.paid.add(order.cost).add(order.fee);
    if (order.filled > 0) {
      const amount = position.market.lot.mul(order.filled);
      known.first ??= { price: order.cost.div(amount), amount };
    }
    return order;
  }

  private place({ market }: Held, wish: { side: 'buy' | 'sell'; amount?: number; spending?: SafeDecimal }): Order {
    const { id, userId } = this.bot.origin;
    this.placed += 1;
    return this.desk.matching.place({ market, account: id, userId, ...wish, bot: { id, tag: '' } });
  }

  /** The stored position of a coin: `gaps` answers copies. */
  private known({ coin }: Share): Position {
    return this.positions.find((position) => position.coin === coin) as Position;
  }
}

function newPosition(share: Share): Position {
  return { ...share, isDeleted: false, triggeredAt: 0, paid: NOTHING };
}

const filled = (orders: readonly (Order | undefined)[]): Order[] =>
  orders.flatMap((order) => (order && order.filled > 0 ? order : []));
