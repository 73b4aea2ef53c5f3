import { map, type Observable } from 'rxjs';
import { Feeds } from './Feeds';
import { readEach } from './readEach';
import { type MarketPair, SubsPairMgr } from './SubsPairMgr';
import type { WireTrade } from './wire';

/** A trade between any two users. */
export interface TradeRecord {
  base: string;
  quote: string;
  symbol: string;
  /** Of the order that came later and took the other. */
  side: WireTrade['d'];
  /** Milliseconds since the epoch. */
  timestamp: number;
  price: number;
  amount: number;
}

const MOST_HELD = 100;

function readTrade({ b, q, d, t, p, a }: WireTrade): TradeRecord {
  const trade = { base: b, quote: q, symbol: `${b}/${q}`, side: d, timestamp: t, price: Number(p), amount: Number(a) };
  if (!(trade.price > 0 && trade.amount > 0)) throw new Error('A trade names no price or no amount');
  return trade;
}

/** The newest trades of each market that somebody watches. */
export class TradesWebSocket {
  private readonly trades = new Feeds<TradeRecord[]>();
  private readonly pool: SubsPairMgr;

  constructor(subscribe: (pairs: MarketPair[]) => void) {
    this.pool = new SubsPairMgr(subscribe);
  }

  /** Newest first. */
  getTradesObservable(market: string, base: string, quote: string, maxCount = 20): Observable<TradeRecord[]> {
    return this.pool
      .holding([{ market, base, quote }], this.trades.watch(`${base}/${quote}`))
      .pipe(map((trades) => trades.slice(0, maxCount)));
  }

  handleTradeData(list: readonly WireTrade[]): void {
    const bySymbol = new Map<string, TradeRecord[]>();
    for (const trade of readEach(list, readTrade)) {
      const trades = bySymbol.get(trade.symbol);
      if (trades) trades.push(trade);
      else bySymbol.set(trade.symbol, [trade]);
    }
    for (const [symbol, trades] of bySymbol) this.add(symbol, trades);
  }

  onDisconnected(): void {
    this.trades.forget();
  }

  /** Each new subscription brings the latest trades once more, so what a frame covers replaces what is held. */
  private add(symbol: string, trades: TradeRecord[]): void {
    trades.sort((a, b) => b.timestamp - a.timestamp);
    const since = trades.at(-1)?.timestamp ?? 0;
    const earlier = (this.trades.latest(symbol) ?? []).filter(({ timestamp }) => timestamp < since);
    this.trades.push(symbol, [...trades, ...earlier].slice(0, MOST_HELD));
  }
}
