import type { Observable } from 'rxjs';
import { ExchangeID } from '../trade/wireExchangeIds';
import { Feeds } from './Feeds';
import { readEach } from './readEach';
import { type MarketPair, SubsPairMgr } from './SubsPairMgr';
import type { KlineInterval, WireKline } from './wire';

export interface KlineRecord {
  /** Start of the candle, in seconds since the epoch. */
  date: number;
  /** The same in milliseconds. */
  time: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
}

interface KlinePair extends MarketPair {
  interval: KlineInterval;
}

function readKline({ t, o, h, l, c, v }: WireKline): KlineRecord {
  const [open, high, low, close, volume] = [Number(o), Number(h), Number(l), Number(c), Number(v)];
  if (!(t > 0 && open + high + low + close + volume >= 0)) throw new Error('A candle misses a price');
  return { date: t, time: t * 1000, open, high, low, close, volume };
}

/** Candles as they grow. What came before is the history's matter. */
export class KlineWebSocket {
  private readonly candles = new Feeds<KlineRecord[]>();
  private readonly pool: SubsPairMgr<KlinePair>;

  constructor(subscribe: (pairs: KlinePair[]) => void) {
    this.pool = new SubsPairMgr(subscribe);
  }

  /** The candles of the pair that have changed, oldest first. */
  getKlineObservable(
    base: string,
    quote: string,
    interval: KlineInterval,
    market: string = ExchangeID.VURUDUZ2,
  ): Observable<KlineRecord[]> {
    return this.pool.holding(
      [{ market, base, quote, interval }],
      this.candles.watch(`${market}/${base}/${quote}/${interval}`),
    );
  }

  handleKlineData(list: readonly WireKline[]): void {
    const frame = new Map<string, KlineRecord[]>();
    readEach(list, (wire) => {
      const key = `${wire.e}/${wire.b}/${wire.q}/${wire.i}`;
      const candles = frame.get(key) ?? [];
      candles.push(readKline(wire));
      frame.set(key, candles);
    });
    for (const [key, candles] of frame) {
      this.candles.push(
        key,
        candles.sort((a, b) => a.date - b.date),
      );
    }
  }

  onDisconnected(): void {
    this.candles.forget();
  }
}
