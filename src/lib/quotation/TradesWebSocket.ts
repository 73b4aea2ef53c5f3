import { map, type Observable } from 'rxjs';
import { number, oneOf, type Reader, recordOf, text } from '../common/readers';
import { Feeds } from './Feeds';
import { QuotationChannel } from './QuotationChannel';
import { readEach } from './readEach';

/** A trade on the market, between any two users. */
export interface TradeRecord {
  base: string;
  quote: string;
  symbol: string;
  /** Side of the order that came later and caused the trade. */
  side: 'buy' | 'sell';
  /** Milliseconds since the epoch. */
  timestamp: number;
  price: number;
  amount: number;
}

const MOST_HELD = 100;

/** Fields in their order: pair (two coins), side, time, price, amount. */
const fields = { b: text, q: text, d: oneOf(['buy', 'sell'] as const), t: number, p: number, a: number };
const wireTrade = recordOf(fields, 'b', 'q', 'd', 't', 'p', 'a');

const readTrade: Reader<TradeRecord> = (wire) => {
  const trade = wireTrade(wire);
  if (!trade || trade.p <= 0 || trade.a <= 0) return undefined;
  const { b, q, d, t, p, a } = trade;
  return { base: b, quote: q, symbol: `${b}/${q}`, side: d, timestamp: t, price: p, amount: a };
};

const isSame = (one: TradeRecord, other: TradeRecord): boolean =>
  one.timestamp === other.timestamp &&
  one.price === other.price &&
  one.amount === other.amount &&
  one.side === other.side;

/**
 * Joins two lists of trades, newest first. Trades have no ids, and each new subscription sends the latest ones again:
 * equal trades of both lists count as the same one, as often as both lists have it.
 */
function join(held: readonly TradeRecord[], news: readonly TradeRecord[]): TradeRecord[] {
  const unmatched = [...held];
  const added = news.filter((trade) => {
    const index = unmatched.findIndex((known) => isSame(known, trade));
    if (index >= 0) unmatched.splice(index, 1);
    return index < 0;
  });
  // Messages list the oldest trade first. Of trades in the same millisecond the last listed is the newest.
  return [...added.reverse(), ...held].sort((one, other) => other.timestamp - one.timestamp).slice(0, MOST_HELD);
}

/** Channel for the latest trades of subscribed markets. */
export class TradesWebSocket extends QuotationChannel {
  private readonly trades = new Feeds<TradeRecord[]>();

  /** Latest trades of a market, newest first. */
  getTradesObservable(market: string, base: string, quote: string, maxCount = 20): Observable<TradeRecord[]> {
    return this.pool
      .holding([{ market, base, quote }], this.trades.watch(`${base}/${quote}`))
      .pipe(map((trades) => trades.slice(0, maxCount)));
  }

  handleTradeData(list: readonly unknown[]): void {
    const bySymbol = new Map<string, TradeRecord[]>();
    for (const trade of readEach(list, readTrade)) {
      const trades = bySymbol.get(trade.symbol);
      if (trades) trades.push(trade);
      else bySymbol.set(trade.symbol, [trade]);
    }
    for (const [symbol, trades] of bySymbol) {
      this.trades.push(symbol, join(this.trades.latest(symbol) ?? [], trades));
    }
  }

  override onDisconnected(): void {
    this.trades.forget();
    super.onDisconnected();
  }
}
