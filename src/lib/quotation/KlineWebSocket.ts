/*
 * Sorts frames of candle rows into one list for each feed and hands that list to whoever watches
 * the feed. A watcher goes through `pool`, which holds the subscription, and through `candles`,
 * which delivers. Both the watching and the receiving side build their key with `feedOf`, so a
 * change to its parts or their order has to reach both.
 */
import type { Observable } from 'rxjs';
import { number, type Reader, recordOf, text } from '../common/readers';
import { ExchangeID } from '../trade/wireExchangeIds';
import { type KlineRecord, readCandle } from './candles';
import { Feeds } from './Feeds';
import { QuotationChannel } from './QuotationChannel';
import { readEach } from './readEach';
import type { MarketPair } from './SubsPairMgr';
import type { KlineInterval } from './wire';

interface KlinePair extends MarketPair {
  interval: KlineInterval;
}

const fields = { e: text, b: text, q: text, i: text, t: number, o: number, h: number, l: number, c: number, v: number };
const wireKline = recordOf(fields, 't', 'o', 'h', 'l', 'c', 'v');

const feedOf = (market = '', base = '', quote = '', interval = ''): string => `${market}/${base}/${quote}/${interval}`;

/** Fields in their order: exchange, pair (two coins), interval, start, open, high, low, close, volume. */
const readKline: Reader<[feed: string, candle: KlineRecord]> = (wire) => {
  const kline = wireKline(wire);
  if (!kline) return undefined;
  const { e, b, q, i, t, o, h, l, c, v } = kline;
  const candle = readCandle({ date: t, open: o, high: h, low: l, close: c, volume: v });
  return candle && [feedOf(e, b, q, i), candle];
};

/** Channel for current candles. Older ones come from `QuotationService`. */
export class KlineWebSocket extends QuotationChannel<KlinePair> {
  private readonly candles = new Feeds<KlineRecord[]>();

  /** Candles of the pair that have changed, oldest first. */
  getKlineObservable(
    base: string,
    quote: string,
    interval: KlineInterval,
    market: string = ExchangeID.VURUDUZ2,
  ): Observable<KlineRecord[]> {
    return this.pool.holding(
      [{ market, base, quote, interval }],
      this.candles.watch(feedOf(market, base, quote, interval)),
    );
  }

  handleKlineData(list: readonly unknown[]): void {
    // Rows are gathered by feed first, so a watcher gets one list for a frame instead of one for
    // each row.
    const frame = new Map<string, KlineRecord[]>();
    for (const [feed, candle] of readEach(list, readKline)) {
      const candles = frame.get(feed);
      if (candles) candles.push(candle);
      else frame.set(feed, [candle]);
    }
    // Rows may come in any order: dates 120 and 60 go out as 60, 120.
    for (const [feed, candles] of frame) {
      this.candles.push(
        feed,
        candles.sort((a, b) => a.date - b.date),
      );
    }
  }

  override onDisconnected(): void {
    // Forgetting comes before the base class emits `breaks`, so a listener that watches again in
    // response is not handed candles from before the gap.
    this.candles.forget();
    super.onDisconnected();
  }
}
