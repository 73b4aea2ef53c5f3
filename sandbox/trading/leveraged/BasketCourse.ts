import type { Course, Feed } from '../feed';
import type { Candle } from '../walk';

/** Contracts and USDT that one token stands for, from a second on. */
export interface Basket {
  readonly from: number;
  /** Amount of contracts on the coin; negative ones gain when it falls. */
  readonly perpetual: number;
  readonly usdt: number;
}

export interface TokenTerms {
  /** Leverage of a balanced basket; negative for a token that gains when its coin falls. */
  readonly target: number;
  /** Lowest leverage, without its sign; `most` is the highest. Outside of them the basket is balanced anew. */
  readonly least: number;
  readonly most: number;
}

interface Scales {
  /** Price steps in a dollar, for the coin's price; `token` has those of the token's price. */
  readonly mark: number;
  readonly token: number;
}

const LEAST_LEFT = 0.05;
const FOREVER = Number.POSITIVE_INFINITY;

/**
 * The price of a leveraged token: that of its basket, which is balanced anew whenever its leverage leaves its range. It
 * is known as far ahead as the coin's price.
 */
export class BasketCourse implements Course {
  private baskets: [Basket, ...Basket[]];
  /** Second up to which every balancing is known. */
  private known: number;
  private changes = 0;
  private readonly merges: { readonly second: number; readonly multiplier: number }[] = [];
  /** Tokens of the first day that make one now: the product of all merges. */
  private multiplier = 1;

  constructor(
    private readonly mark: Feed,
    private readonly terms: TokenTerms,
    private readonly scales: Scales,
    start: { readonly second: number; readonly price: number },
    /** Number of tokens that are traded for each coin. */
    private readonly volumeShare: number,
  ) {
    this.baskets = [this.balanced(start.second, start.price)];
    this.known = start.second;
  }

  /** Merges `multiplier` tokens into one: all prices of the token grow by that factor, also the earlier ones. */
  merge(multiplier: number, second: number): void {
    this.merges.push({ second, multiplier });
    this.multiplier *= multiplier;
  }

  /** Number of tokens of an earlier second that make one now. */
  mergedSince(second: number): number {
    return this.merges.reduce((all, merge) => (merge.second > second ? all * merge.multiplier : all), 1);
  }

  /** Basket at a second, for one token as it is now. */
  basket(second: number): Basket {
    const { from, perpetual, usdt } = this.basketAt(second);
    return { from, perpetual: perpetual * this.multiplier, usdt: usdt * this.multiplier };
  }

  price(second: number): number {
    return this.tokenSteps(this.basketAt(second), this.mark.price(second));
  }

  candle(from: number, to: number): Candle | undefined {
    let sum: Candle | undefined;
    this.inTurn(from, to, (basket, start, end) => {
      const coin = this.mark.candle(start, end);
      if (!coin) return;
      const [open, one, other, close] = [coin.open, coin.high, coin.low, coin.close].map((steps) =>
        this.tokenSteps(basket, steps),
      ) as [number, number, number, number];
      sum = {
        open: sum?.open ?? open,
        high: Math.max(one, other, sum?.high ?? 0),
        low: Math.min(one, other, sum?.low ?? FOREVER),
        close,
        volume: (sum?.volume ?? 0) + coin.volume * this.volumeShare,
      };
    });
    return sum;
  }

  firstReach(from: number, to: number, low: number, high: number): number | undefined {
    return this.inTurn(from, to, (basket, start, end) => {
      // A token's price is rounded, so it reaches another one within half a step of it.
      const ends = [this.markSteps(basket, low + 0.499_999), this.markSteps(basket, high - 0.5)];
      const [below = 0, above = FOREVER] = basket.perpetual > 0 ? ends : ends.reverse();
      return this.mark.firstReach(start, end, below, above);
    });
  }

  /** Calls `work` for each basket with the time in which it holds, until one call returns something. */
  private inTurn<T>(from: number, to: number, work: (basket: Basket, start: number, end: number) => T | undefined) {
    this.balanceUntil(to);
    for (const [index, basket] of this.baskets.entries()) {
      const start = index === 0 ? from : Math.max(from, basket.from);
      const end = Math.min(to, this.baskets[index + 1]?.from ?? FOREVER);
      const answer = start < end ? work(basket, start, end) : undefined;
      if (answer !== undefined) return answer;
    }
    return undefined;
  }

  private basketAt(second: number): Basket {
    this.balanceUntil(second);
    return this.baskets.findLast(({ from }) => from <= second) ?? this.baskets[0];
  }

  private balanceUntil(second: number): void {
    if (this.changes !== this.mark.changes) {
      // Somebody has moved the coin's price: the baskets from then on no longer hold.
      const { changedAt } = this.mark;
      const [first, ...later] = this.baskets;
      this.baskets = [first, ...later.filter(({ from }) => from < changedAt)];
      this.known = Math.max(first.from, Math.min(this.known, changedAt - 1));
      this.changes = this.mark.changes;
    }
    while (this.known < second) {
      const basket = this.baskets.at(-1) ?? this.baskets[0];
      const [one, other] = [this.markAt(basket, this.terms.least), this.markAt(basket, this.terms.most)];
      const at = this.mark.firstReach(this.known + 1, second + 1, Math.min(one, other), Math.max(one, other));
      if (at === undefined) this.known = second;
      else {
        const before = this.dollars(basket, this.mark.price(at - 1));
        // A price that jumps could take more than the basket is worth.
        const worth = Math.max(this.dollars(basket, this.mark.price(at)), before * LEAST_LEFT);
        this.baskets.push(this.balanced(at, worth));
        this.known = at;
      }
    }
  }

  private balanced(from: number, price: number): Basket {
    const { target } = this.terms;
    const mark = this.mark.price(from) / this.scales.mark;
    return { from, perpetual: (target * price) / mark, usdt: price * (1 - target) };
  }

  /** Price of the coin, in its steps, at which the basket has this leverage. */
  private markAt({ perpetual, usdt }: Basket, size: number): number {
    const leverage = this.terms.target < 0 ? -size : size;
    return ((leverage * usdt) / (perpetual * (1 - leverage))) * this.scales.mark;
  }

  private dollars({ perpetual, usdt }: Basket, markSteps: number): number {
    return (markSteps / this.scales.mark) * perpetual + usdt;
  }

  private tokenSteps(basket: Basket, markSteps: number): number {
    return Math.max(1, Math.round(this.dollars(basket, markSteps) * this.multiplier * this.scales.token));
  }

  private markSteps({ perpetual, usdt }: Basket, tokenSteps: number): number {
    return ((tokenSteps / this.scales.token / this.multiplier - usdt) / perpetual) * this.scales.mark;
  }
}
