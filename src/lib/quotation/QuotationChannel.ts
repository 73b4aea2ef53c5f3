import { Subject } from 'rxjs';
import { type MarketPair, SubsPairMgr } from './SubsPairMgr';

/** What all channels of the market data have in common. */
export abstract class QuotationChannel<Pair extends MarketPair = MarketPair> {
  /** Speaks whenever the connection has ended: from now on things happen unheard. */
  readonly breaks = new Subject<void>();
  protected readonly pool: SubsPairMgr<Pair>;

  constructor(subscribe: (pairs: Pair[]) => void) {
    this.pool = new SubsPairMgr(subscribe);
  }

  onDisconnected(): void {
    this.breaks.next();
  }
}
