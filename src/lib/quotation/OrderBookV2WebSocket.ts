import type { Observable } from 'rxjs';
import { Feeds } from './Feeds';
import { type OrderBookRecord, readOrderBook } from './orderBook';
import { QuotationChannel } from './QuotationChannel';
import { readEach } from './readEach';
import type { MarketPair } from './SubsPairMgr';

export interface OrderBookPair extends MarketPair {
  /** Number of price levels on each side. */
  limit: number;
  /**
   * Price step into which levels are combined, in plain decimals. The server repeats this text, and order books are
   * told apart by it.
   */
  precision?: string;
}

type Grouping = Pick<OrderBookPair, 'limit' | 'precision'>;

const symbolKey = ({ market, base, quote }: MarketPair): string => `${market}/${base}/${quote}`;
const bookKey = (pair: MarketPair, precision: string | undefined, limit: number | string): string =>
  `${symbolKey(pair)}_${precision || 'default'}/${limit}`;

/**
 * Subscriptions with one entry for each market, as the server wants them. The entry lists every price step and depth
 * that is needed.
 */
function joinGroupings(pairs: readonly OrderBookPair[]): (MarketPair & { precisions: Grouping[] })[] {
  const markets = new Map<string, MarketPair & { precisions: Grouping[] }>();
  for (const { market, base, quote, limit, precision } of pairs) {
    const entry = markets.get(symbolKey({ market, base, quote })) ?? { market, base, quote, precisions: [] };
    entry.precisions.push(precision ? { limit, precision } : { limit });
    markets.set(symbolKey(entry), entry);
  }
  return [...markets.values()];
}

/** Channel for order books. Each subscriber gets the book of its own market, price step and depth. */
export class OrderBookV2WebSocket extends QuotationChannel<OrderBookPair> {
  private readonly books = new Feeds<OrderBookRecord>();

  constructor(subscribe: (list: object[]) => void) {
    super((pairs) => subscribe(joinGroupings(pairs)));
  }

  getOrderBookObservable({ market, base, quote, limit, precision }: OrderBookPair): Observable<OrderBookRecord> {
    const pair = { market, base, quote, limit, precision: precision || undefined };
    return this.pool.holding([pair], this.books.watch(bookKey(pair, precision, limit)));
  }

  handleOrderBookData(list: readonly unknown[]): void {
    for (const book of readEach(list, readOrderBook)) {
      const { exchange: market, base, quote, precision, limit } = book;
      this.books.push(bookKey({ market, base, quote }, precision, limit), book);
    }
  }

  override onDisconnected(): void {
    this.books.forget();
    super.onDisconnected();
  }
}
