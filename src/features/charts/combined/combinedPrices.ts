import type { Candles } from '@/lib/quotation/CandleSeries';
import type { KlineRecord } from '@/lib/quotation/candles';
import type { TickerRecord } from '@/lib/quotation/ticker';

/** Quote coin of the two markets from which the price of one coin in another is worked out. */
export const COUNTED_IN = 'USDT';

const DIGITS = 4;

/** Decimals for the price of one coin in another. A very low price gets so many that four digits show. */
export function combinedPlaces(price: number): number {
  if (price > 100) return 2;
  if (price > 0.01) return 4;
  if (price > 0.0001) return 6;
  if (price > 0.000001) return 8;
  return DIGITS - 1 + Math.ceil(-Math.log10(price));
}

export interface CombinedTicker {
  latest: number;
  /** Change in 24 hours as a fraction; nothing if it isn't known of one of the coins. */
  changePercent?: number;
}

/** Price of one coin in another, and its change in 24 hours. Nothing is rounded before it is shown. */
export function combinedTicker(base?: TickerRecord, quote?: TickerRecord): CombinedTicker | undefined {
  if (!base?.latest || !quote?.latest) return undefined;
  const change = (1 + base.changePercent) / (1 + quote.changePercent) - 1;
  return { latest: base.latest / quote.latest, changePercent: Number.isFinite(change) ? change : undefined };
}

/**
 * Candle for one coin in another. High and low are taken from its first and last price alone: it isn't known when the
 * two coins had their own highs and lows.
 */
function combinedCandle(base: KlineRecord, quote: KlineRecord): KlineRecord {
  const [open, close] = [base.open / quote.open, base.close / quote.close];
  return { ...base, open, close, high: Math.max(open, close), low: Math.min(open, close), volume: 0 };
}

const startOf = ({ candles }: Candles): number => candles?.[0]?.time ?? 0;

/** Candles for one coin in another, at all times for which both coins have a candle. */
export function combinedCandles(base: Candles, quote: Candles): Candles {
  const hasFailed = base.hasFailed || quote.hasFailed;
  const revision = base.revision + quote.revision;
  if (!base.candles || !quote.candles) return { hasEarlier: false, hasFailed, revision };
  const quotes = new Map(quote.candles.map((candle) => [candle.time, candle]));
  const candles = base.candles.flatMap((candle) => {
    const other = quotes.get(candle.time);
    return other?.open && other.close ? combinedCandle(candle, other) : [];
  });
  // Whether there are earlier candles depends on the coin whose candles begin later.
  const { hasEarlier } = startOf(base) > startOf(quote) ? base : quote;
  return { candles, hasEarlier, hasFailed, revision };
}
