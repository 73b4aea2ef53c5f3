import { type Candle, join, type Walk } from './walk';

/** Course of a price that is known ahead. */
export type Course = Pick<Walk, 'price' | 'candle' | 'firstReach'>;

interface Stretch {
  readonly from: number;
  /** Price at which the market stands still; absent while the price follows its course. */
  readonly held?: number;
  /** Ratio of the market's price to the price of the course that it follows. */
  readonly factor: number;
}

/**
 * Price of a market. It follows `walk`, the course of another price or a random one, until somebody moves it. From
 * there it goes on in proportion to that course.
 */
export class Feed implements Course {
  private readonly stretches: [Stretch, ...Stretch[]];
  /** Number of times that the price has been moved. */
  changes = 0;

  constructor(
    private readonly walk: Course,
    /** Usual ratio to the price of `walk`. */
    private readonly usual = 1,
  ) {
    this.stretches = [{ from: Number.NEGATIVE_INFINITY, factor: usual }];
  }

  price(second: number): number {
    const stretch = this.stretches.findLast(({ from }) => from <= second) ?? this.stretches[0];
    return stretch.held ?? scaled(this.walk.price(second), stretch.factor);
  }

  hold(second: number, price: number): void {
    this.begin({ from: second, held: price, factor: price / this.walk.price(second) });
  }

  /** Lets a held price move again, from where it stands. */
  release(second: number): void {
    const { held } = this.latest();
    if (held !== undefined) this.turn(second, held);
  }

  /** Sets the price, and lets it move on from there. */
  turn(second: number, price: number): void {
    this.begin({ from: second, factor: price / this.walk.price(second) });
  }

  /** Returns to the usual ratio to the price of `walk`. */
  follow(second: number): void {
    this.begin({ from: second, factor: this.usual });
  }

  /** Second from which the latest move holds. */
  get changedAt(): number {
    return this.latest().from;
  }

  get isHeld(): boolean {
    return this.latest().held !== undefined;
  }

  candle(from: number, to: number): Candle | undefined {
    let sum: Candle | undefined;
    for (const [index, stretch] of this.stretches.entries()) {
      const start = Math.max(from, stretch.from);
      const end = Math.min(to, this.stretches[index + 1]?.from ?? Number.POSITIVE_INFINITY);
      const part = start < end ? this.walk.candle(start, end) : undefined;
      if (part) sum = join(sum, reshaped(part, stretch));
    }
    return sum;
  }

  /** The first second at which the price is at or below `low`, or at or above `high`. */
  firstReach(from: number, to: number, low: number, high: number): number | undefined {
    for (const [index, { from: begun, held, factor }] of this.stretches.entries()) {
      const start = Math.max(from, begun);
      const end = Math.min(to, this.stretches[index + 1]?.from ?? Number.POSITIVE_INFINITY);
      if (start >= end) continue;
      // The scaled price is rounded, so the walk reaches a price when it comes within half a step of it.
      const walked = () => this.walk.firstReach(start, end, (low + 0.499_999) / factor, (high - 0.5) / factor);
      const reached = held === undefined ? walked() : held <= low || held >= high ? start : undefined;
      if (reached !== undefined) return reached;
    }
    return undefined;
  }

  private begin(stretch: Stretch): void {
    this.changes += 1;
    if (this.latest().from === stretch.from) this.stretches.pop();
    this.stretches.push(stretch);
  }

  private latest(): Stretch {
    return this.stretches.at(-1) ?? this.stretches[0];
  }
}

function reshaped(candle: Candle, { held, factor }: Stretch): Candle {
  if (held !== undefined) return { open: held, high: held, low: held, close: held, volume: candle.volume };
  return {
    open: scaled(candle.open, factor),
    high: scaled(candle.high, factor),
    low: scaled(candle.low, factor),
    close: scaled(candle.close, factor),
    volume: candle.volume,
  };
}

function scaled(price: number, factor: number): number {
  return factor === 1 ? price : Math.max(1, Math.round(price * factor));
}
