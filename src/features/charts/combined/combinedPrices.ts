import type { Candles } from '@/lib/quotation/CandleSeries';
import type { KlineRecord } from '@/lib/quotation/candles';
import type { TickerRecord } from '@/lib/quotation/ticker';

/** What each coin is counted in on the way to the other. */
export const COUNTED_IN = 'USDT';

const DIGITS = 4;

/** Decimals for the price of one coin in another: cheap ones have as many as four digits need. */
export function combinedPlaces(price: number): number {
  if (price > 100) return 2;
  if (price > 0.01) return 4;
  if (price > 0.0001) return 6;
  if (price > 0.000001) return 8;
  return DIGITS - 1 + Math.ceil(-Math.log10(price));
}

export interface CombinedTicker {
  latest: number;
  /** A fraction; nothing where one of the coins tells none. */
  changePercent?: number;
}

/** The price of one coin in another, and what it has done in a day. Nothing is rounded before it is shown. */
export function combinedTicker(base?: TickerRecord, quote?: TickerRecord): CombinedTicker | undefined {
  if (!base?.latest || !quote?.latest) return undefined;
  const change = (1 + base.changePercent) / (1 + quote.changePercent) - 1;
  return { latest: base.latest / quote.latest, changePercent: Number.isFinite(change) ? change : undefined };
}

/** From the first to the last price: nobody knows at which moments between them the two coins had their highs and lows. */
function combinedCandle(base: KlineRecord, quote: KlineRecord): KlineRecord {
  const [open, close] = [base.open / quote.open, base.close / quote.close];
  return { ...base, open, close, high: Math.max(open, close), low: Math.min(open, close), volume: 0 };
}

const startOf = ({ candles }: Candles): number => candles?.[0]?.time ?? 0;

/** Wherever both coins have a candle. */
export function combinedCandles(base: Candles, quote: Candles): Candles {
  const hasFailed = base.hasFailed || quote.hasFailed;
  const revision = base.revision + quote.revision;
  if (!base.candles || !quote.candles) return { hasEarlier: false, hasFailed, revision };
  const quotes = new Map(quote.candles.map((candle) => [candle.time, candle]));
  const candles = base.candles.flatMap((candle) => {
    const other = quotes.get(candle.time);
    return other?.open && other.close ? combinedCandle(candle, other) : [];
  });
  // The coin that is known for a shorter time tells whether there is more.
  const { hasEarlier } = startOf(base) > startOf(quote) ? base : quote;
  return { candles, hasEarlier, hasFailed, revision };
}
