import { DAY_IN_SECONDS, HOUR_IN_SECONDS, MINUTE_IN_SECONDS } from '@/lib/common/durations';
import { noise, swing } from './noise';

/**
 * Prices of a stretch of time. They are whole numbers of the market's price step; times are seconds since the epoch.
 */
export interface Candle {
  open: number;
  high: number;
  low: number;
  close: number;
  /** Amount traded, in the base coin. */
  volume: number;
}

export interface WalkShape {
  readonly seed: number;
  /** Length of the largest candles, in seconds: a day or an hour. */
  readonly period: number;
  /** The price at the start of a period, in price steps. */
  readonly openAt: (second: number) => number;
  /** How far the price usually goes beyond a period's open and close, as a fraction. */
  readonly reach: number;
  /** Amount of the base coin that is traded in a usual period. */
  readonly volume: number;
}

/** Lengths of candles in seconds. Each is divided into the next one. */
const LENGTHS = [DAY_IN_SECONDS, 14_400, HOUR_IN_SECONDS, 1800, 900, 300, MINUTE_IN_SECONDS];
/** Number of the largest candles that are remembered: a year of hours. */
const KEPT_PERIODS = 9000;

/**
 * The price of one market at any second, past or future. Nothing is recorded: a day's candle is divided into smaller
 * ones, down to the minute and its seconds, always in the same way. So candles of every length agree with each other
 * and with the ticking price, however old they are.
 */
export class Walk {
  private readonly kept = new Map<number, Candle>();
  private readonly top: number;
  private readonly divided: { start: number; parts: readonly Candle[] }[] = [];
  private minute: { start: number; prices: readonly number[] } | undefined;

  constructor(private readonly shape: WalkShape) {
    this.top = LENGTHS.indexOf(shape.period);
  }

  price(second: number): number {
    if (!this.minute || second < this.minute.start || second >= this.minute.start + MINUTE_IN_SECONDS) {
      let start = this.periodOf(second);
      let candle = this.period(start);
      for (let depth = this.top; depth < LENGTHS.length - 1; depth++) {
        if (second === start) return candle.open;
        const length = lengthAt(depth + 1);
        const index = Math.floor((second - start) / length);
        candle = this.divide(candle, depth, start)[index] ?? candle;
        start += index * length;
      }
      this.minute = { start, prices: this.seconds(candle, start) };
    }
    return this.minute.prices[second - this.minute.start] ?? 0;
  }

  /** Candle from one second up to, but not including, another. */
  candle(from: number, to: number): Candle | undefined {
    let sum: Candle | undefined;
    for (let start = this.periodOf(from); start < to; start += this.shape.period) {
      this.visit(this.period(start), this.top, start, from, to, (part) => {
        sum = join(sum, part);
      });
    }
    return sum;
  }

  /** The first second at which the price is at or below `low`, or at or above `high`. */
  firstReach(from: number, to: number, low: number, high: number): number | undefined {
    for (let start = this.periodOf(from); start < to; start += this.shape.period) {
      const reached = this.reach(this.period(start), this.top, start, from, to, low, high);
      if (reached !== undefined) return reached;
    }
    return undefined;
  }

  private reach(
    candle: Candle,
    depth: number,
    start: number,
    from: number,
    to: number,
    low: number,
    high: number,
  ): number | undefined {
    const length = lengthAt(depth);
    if (start >= to || start + length <= from || (candle.low > low && candle.high < high)) return undefined;
    if (length === MINUTE_IN_SECONDS) {
      const index = this.seconds(candle, start).findIndex(
        (price, second) => start + second >= from && start + second < to && (price <= low || price >= high),
      );
      return index < 0 ? undefined : start + index;
    }
    for (const [index, part] of this.divide(candle, depth, start).entries()) {
      const reached = this.reach(part, depth + 1, start + index * lengthAt(depth + 1), from, to, low, high);
      if (reached !== undefined) return reached;
    }
    return undefined;
  }

  private visit(
    candle: Candle,
    depth: number,
    start: number,
    from: number,
    to: number,
    take: (part: Candle) => void,
  ): void {
    const length = lengthAt(depth);
    if (start >= to || start + length <= from) return;
    if (start >= from && start + length <= to) {
      take(candle);
      return;
    }
    if (length === MINUTE_IN_SECONDS) {
      const volume = candle.volume / MINUTE_IN_SECONDS;
      for (const [second, price] of this.seconds(candle, start).entries()) {
        if (start + second >= from && start + second < to) {
          take({ open: price, high: price, low: price, close: price, volume });
        }
      }
      return;
    }
    for (const [index, part] of this.divide(candle, depth, start).entries()) {
      this.visit(part, depth + 1, start + index * lengthAt(depth + 1), from, to, take);
    }
  }

  private periodOf(second: number): number {
    return Math.floor(second / this.shape.period) * this.shape.period;
  }

  private period(start: number): Candle {
    const kept = this.kept.get(start);
    if (kept) return kept;
    const { seed, period, openAt, reach, volume } = this.shape;
    const open = this.kept.get(start - period)?.close ?? wholePrice(openAt(start));
    const close = wholePrice(openAt(start + period));
    const candle = {
      open,
      high: wholePrice(Math.max(open, close) * (1 + reach * (0.1 + 0.7 * noise(seed, start, 1)))),
      low: wholePrice(Math.min(open, close) / (1 + reach * (0.1 + 0.7 * noise(seed, start, 2)))),
      close,
      volume: volume * Math.exp(0.35 * swing(seed, start, 1)),
    };
    if (this.kept.size >= KEPT_PERIODS) this.kept.clear();
    this.kept.set(start, candle);
    return candle;
  }

  /**
   * Divides a candle into smaller ones. Together they start and end where the whole one does; one touches its high and
   * one its low.
   */
  private divide(whole: Candle, depth: number, start: number): readonly Candle[] {
    // Mostly one part after the other is asked for, so the latest division is remembered.
    const last = this.divided[depth];
    if (last?.start === start) return last.parts;
    const parts = this.partsOf(whole, depth, start);
    this.divided[depth] = { start, parts };
    return parts;
  }

  private partsOf(whole: Candle, depth: number, start: number): Candle[] {
    const seed = this.shape.seed + depth + 1;
    const length = lengthAt(depth + 1);
    const count = lengthAt(depth) / length;
    const step = (whole.high - whole.low) / (1.6 * Math.sqrt(count));
    const parts: Candle[] = [];
    let weights = 0;
    let top = 0;
    let bottom = 0;
    let open = whole.open;
    for (let index = 0; index < count; index++) {
      const at = start + index * length;
      const left = count - index;
      const wander = step * Math.sqrt((left - 1) / left) * swing(seed, at);
      const close = left === 1 ? whole.close : within(whole, open + (whole.close - open) / left + wander);
      const part = {
        open,
        high: within(whole, Math.max(open, close) + step * 0.5 * noise(seed, at, 10)),
        low: within(whole, Math.min(open, close) - step * 0.5 * noise(seed, at, 11)),
        close,
        volume: 0.4 + noise(seed, at, 12) + Math.abs(close - open) / (step || 1),
      };
      weights += part.volume;
      parts.push(part);
      if (part.high > (parts[top]?.high ?? 0)) top = index;
      if (part.low < (parts[bottom]?.low ?? 0)) bottom = index;
      open = close;
    }
    for (const [index, part] of parts.entries()) {
      if (index === top) part.high = whole.high;
      if (index === bottom) part.low = whole.low;
      part.volume *= whole.volume / weights;
    }
    return parts;
  }

  /** Prices at each second of a minute. At about every other second the price stands still. */
  private seconds(candle: Candle, start: number): number[] {
    const { seed } = this.shape;
    const first = 1 + Math.floor(noise(seed, start, 20) * 28);
    const second = first + 1 + Math.floor(noise(seed, start, 21) * 28);
    const lowFirst = candle.close > candle.open;
    const turns = [
      { at: first, price: lowFirst ? candle.low : candle.high },
      { at: second, price: lowFirst ? candle.high : candle.low },
      { at: MINUTE_IN_SECONDS - 1, price: candle.close },
    ];
    const prices = [candle.open];
    let from = { at: 0, price: candle.open };
    for (const turn of turns) {
      for (let at = from.at + 1; at < turn.at; at++) {
        const straight = from.price + ((turn.price - from.price) * (at - from.at)) / (turn.at - from.at);
        const wander = (candle.high - candle.low) * 0.12 * swing(seed, start + at);
        const moves = noise(seed, start + at, 22) < 0.45;
        prices.push(moves ? mirrored(candle, straight + wander) : (prices[at - 1] ?? from.price));
      }
      prices.push(turn.price);
      from = turn;
    }
    return prices;
  }
}

export function join(sum: Candle | undefined, next: Candle): Candle {
  if (!sum) return { ...next };
  sum.high = Math.max(sum.high, next.high);
  sum.low = Math.min(sum.low, next.low);
  sum.close = next.close;
  sum.volume += next.volume;
  return sum;
}

function lengthAt(depth: number): number {
  return LENGTHS[depth] ?? MINUTE_IN_SECONDS;
}

function wholePrice(price: number): number {
  return Math.max(1, Math.round(price));
}

function within(candle: Candle, price: number): number {
  return Math.min(candle.high, Math.max(candle.low, Math.round(price)));
}

/** Mirrors a price at the candle's edges: if it were cut off there, the price would stand still. */
function mirrored(candle: Candle, price: number): number {
  const over = Math.max(0, price - candle.high) - Math.max(0, candle.low - price);
  return within(candle, price - 2 * over);
}
