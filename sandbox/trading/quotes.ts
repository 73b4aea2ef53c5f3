import type { Market } from './markets';
import { noise } from './noise';

export type Side = 'buy' | 'sell';

/** Amount on offer at a price, in amount steps and price steps. */
export interface Level {
  readonly price: number;
  amount: number;
}

const LEVELS = 60;
/** Distance of the first level from the price, a fraction. */
const NEAREST = 0.0001;
/** Part of a usual day's volume that the house trades at one price. */
const LEVEL_SHARE = 0.000_15;

/** Offers of the house on both sides of a price, refilled every second. */
export class HouseQuotes {
  private second = Number.NaN;
  private price = Number.NaN;
  private levels: Record<Side, Level[]> = { buy: [], sell: [] };

  constructor(private readonly market: Market) {}

  /** Levels on one side, best price first. A trade with the house takes from their amounts. */
  at(side: Side, price: number, second: number): Level[] {
    if (price !== this.price || second !== this.second) {
      this.price = price;
      this.second = second;
      this.levels = { buy: this.quote(-1), sell: this.quote(1) };
    }
    return this.levels[side];
  }

  /** Price of the first level on one side. */
  first(side: Side, price: number): number {
    const away = Math.max(1, Math.round(price * NEAREST));
    return side === 'buy' ? Math.max(1, price - away) : price + away;
  }

  /** Highest amount that changes hands in one go when the price reaches a waiting order. */
  get flow(): number {
    return Math.round(this.usual * 25);
  }

  private get usual(): number {
    const { base, amountDecimals } = this.market;
    return Math.max(1, ((Math.max(base.turnover, 2_000_000) * LEVEL_SHARE) / base.price) * 10 ** amountDecimals);
  }

  private quote(direction: 1 | -1): Level[] {
    const levels: Level[] = [];
    let last = this.price;
    for (let index = 0; index < LEVELS; index++) {
      const away = this.price * NEAREST * Math.exp(0.125 * index);
      const price = Math.round(this.price + direction * away);
      last = direction > 0 ? Math.max(last + 1, price) : Math.min(last - 1, price);
      if (last < 1) break;
      const lively = 0.3 + 1.4 * noise(this.price, index, direction);
      levels.push({ price: last, amount: Math.ceil(this.usual * lively * (1 + index / 20)) });
    }
    return levels;
  }
}
