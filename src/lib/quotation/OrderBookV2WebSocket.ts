import type { Observable } from 'rxjs';
import { Feeds } from './Feeds';
import { type OrderBookRecord, readOrderBook } from './orderBook';
import { QuotationChannel } from './QuotationChannel';
import { readEach } from './readEach';
import type { MarketPair } from './SubsPairMgr';

export interface OrderBookPair extends MarketPair {
  /** Levels a side. */
  limit: number;
  /** The price step to join levels to, in plain decimals: the server repeats the text, and books are told apart by it. */
  precision?: string;
}

type Grouping = Pick<OrderBookPair, 'limit' | 'precision'>;

const symbolKey = ({ market, base, quote }: MarketPair): string => `${market}/${base}/${quote}`;
const bookKey = (pair: MarketPair, precision: string | undefined, limit: number | string): string =>
  `${symbolKey(pair)}_${precision || 'default'}/${limit}`;

/** The server takes each market once, with all the ways in which somebody wants its book. */
function joinGroupings(pairs: readonly OrderBookPair[]): (MarketPair & { precisions: Grouping[] })[] {
  const markets = new Map<string, MarketPair & { precisions: Grouping[] }>();
  for (const { market, base, quote, limit, precision } of pairs) {
    const entry = markets.get(symbolKey({ market, base, quote })) ?? { market, base, quote, precisions: [] };
    entry.precisions.push(precision ? { limit, precision } : { limit });
    markets.set(symbolKey(entry), entry);
  }
  return [...markets.values()];
}

/** Order books: each subscriber gets those of its own market, price step and depth. */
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
