import { Subject } from 'rxjs';
import { type MarketPair, SubsPairMgr } from './SubsPairMgr';

/** Base of all channels for market data. */
export abstract class QuotationChannel<Pair extends MarketPair = MarketPair> {
  /** Emits whenever the connection has ended: changes are missed from now on. */
  readonly breaks = new Subject<void>();
  protected readonly pool: SubsPairMgr<Pair>;

  constructor(subscribe: (pairs: Pair[]) => void) {
    this.pool = new SubsPairMgr(subscribe);
  }

  onDisconnected(): void {
    this.breaks.next();
  }
}
