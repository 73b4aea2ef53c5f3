import type { Market } from '../../markets';
import type { BotDesk } from '../Bot';

/** Waits until one of several prices has moved by a given part. */
export class PriceBand {
  private callOffs: (() => void)[] = [];

  constructor(private readonly desk: BotDesk) {}

  /**
   * `width` is a fraction of each price. A change of one price step is always enough where the fraction is smaller than
   * that.
   */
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
