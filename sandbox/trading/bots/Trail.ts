import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../markets';
import type { BotDesk } from './Bot';

interface TrailOrder {
  /** Direction in which the price is followed: down to buy, up to sell. */
  readonly way: 'down' | 'up';
  /** Price from which on the market is followed, in price steps. */
  readonly trigger: number;
  /** Distance by which the price must turn from its best, as a fraction. */
  readonly turn: SafeDecimal;
  /** Called when the trigger is reached. */
  readonly begin?: () => void;
  readonly act: () => void;
}

/** Follows the price beyond a trigger, and acts once the price has turned. */
export class Trail {
  /** Best price since the trigger; undefined before the trigger is reached. */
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
