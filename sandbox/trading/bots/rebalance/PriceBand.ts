import type { Market } from '../../markets';
import type { BotDesk } from '../Bot';

/** Waits until one of several prices has left the band around what it is now. */
export class PriceBand {
  private callOffs: (() => void)[] = [];

  constructor(private readonly desk: BotDesk) {}

  /** `width` is a fraction of each price. Every price has room for less than a step. */
  wait(markets: readonly Market[], width: number, run: () => void): void {
    this.clear();
    const leave = () => {
      this.clear();
      run();
    };
    this.callOffs = markets.map((market) => {
      const price = this.desk.matching.price(market);
      const low = Math.min(price - 1, Math.ceil(price * (1 - width)));
      const high = Math.max(price + 1, Math.floor(price * (1 + width)));
      return this.desk.matching.watch(market, { low, high }, leave);
    });
  }

  clear(): void {
    for (const callOff of this.callOffs) callOff();
    this.callOffs = [];
  }
}
