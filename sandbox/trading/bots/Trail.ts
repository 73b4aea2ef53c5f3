import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../markets';
import type { BotDesk } from './Bot';

interface TrailOrder {
  /** Down to buy, up to sell. */
  readonly way: 'down' | 'up';
  /** From here on it follows the price, in price steps. */
  readonly trigger: number;
  /** How far the price must turn from its best, as a fraction. */
  readonly turn: SafeDecimal;
  /** The trigger is reached. */
  readonly begin?: () => void;
  readonly act: () => void;
}

/** Follows the price beyond a trigger, and acts once it has turned. */
export class Trail {
  /** The best price since the trigger; nothing before it. */
  best?: number;
  private callOff = () => {};

  constructor(
    private readonly desk: BotDesk,
    private readonly market: Market,
    private readonly order: TrailOrder,
  ) {
    const { way, trigger } = order;
    this.watch(way === 'down' ? { low: trigger } : { high: trigger });
  }

  get trigger(): number {
    return this.order.trigger;
  }

  stop(): void {
    this.callOff();
  }

  private watch(prices: { low?: number; high?: number }): void {
    this.callOff = this.desk.matching.watch(this.market, prices, () => this.follow());
  }

  private follow(): void {
    const { way, turn, begin, act } = this.order;
    if (this.best === undefined) begin?.();
    const price = this.desk.matching.price(this.market);
    const isDown = way === 'down';
    const best = isDown ? Math.min(this.best ?? price, price) : Math.max(this.best ?? price, price);
    this.best = best;
    const away = turn.mul(best).ceil().toNumber();
    if (Math.abs(price - best) >= away) act();
    else this.watch(isDown ? { low: best - 1, high: best + away } : { low: best - away, high: best + 1 });
  }
}
