/*
 * Acts on a bot's stops once the market reaches them, at once or after a delay. After a delay the
 * price is looked at again: if it has gone back, the stop waits anew. What is pending in either
 * stage is kept in `callOffs`, so that `clear` can end it.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../markets';
import type { BotDesk } from './Bot';

export interface StopOrder {
  readonly price: SafeDecimal;
  /** True for a price that is reached from below. */
  readonly upwards: boolean;
  /** Seconds for which the price must stay beyond the stop. */
  readonly delay: number;
  readonly act: () => void;
}

/** Waits for the prices at which a bot stops. */
export class StopWatch {
  private readonly callOffs = new Set<() => void>();

  constructor(
    private readonly desk: BotDesk,
    private readonly market: Market,
  ) {}

  /**
   * Replaces all earlier stops. One that acts leaves the others waiting until `clear`.
   */
  set(stops: readonly StopOrder[]): void {
    this.clear();
    for (const stop of stops) this.wait(stop);
  }

  clear(): void {
    for (const callOff of this.callOffs) callOff();
    this.callOffs.clear();
  }

  private wait(stop: StopOrder): void {
    // The market's prices count ticks: with a tick of 0.5, a stop at 105 is watched at 210.
    const steps = stop.price.div(this.market.tick).toNumber();
    const callOff = this.desk.matching.watch(this.market, stop.upwards ? { high: steps } : { low: steps }, () => {
      this.callOffs.delete(callOff);
      if (stop.delay > 0) this.lookAgain(stop, steps);
      else stop.act();
    });
    this.callOffs.add(callOff);
  }

  private lookAgain(stop: StopOrder, steps: number): void {
    const callOff = this.desk.clock.after(stop.delay * 1000, () => {
      this.callOffs.delete(callOff);
      const price = this.desk.matching.price(this.market);
      if (stop.upwards ? price >= steps : price <= steps) stop.act();
      else this.wait(stop);
    });
    this.callOffs.add(callOff);
  }
}
