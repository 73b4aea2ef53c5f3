import { isRecord } from '../common/isRecord';
import { listOf, number, type Reader, text } from '../common/readers';

/**
 * Price of a market and its changes in the last 24 hours. It is only for showing and sorting, so prices are plain
 * numbers.
 */
export interface TickerRecord {
  exchange: string;
  /** Full name of the base coin. */
  fullName: string;
  /** Pair, such as "BTC/USDT". */
  symbol: string;
  base: string;
  quote: string;
  latest: number;
  /** Price of one base coin in US dollars; NaN while unknown. */
  fiat: number;
  /** Price change in 24 hours, as a fraction: 0.05 is 5%. NaN while unknown. */
  changePercent: number;
  high: string;
  low: string;
  baseVol: string;
  quoteVol: string;
}

/** Tickers by "BASE/QUOTE". */
export type TickerMap = ReadonlyMap<string, TickerRecord>;

/** Reads a ticker of a message. If nothing has changed, the previous object is returned. */
export function readTicker(
  wire: unknown,
  known: (exchange: string, symbol: string) => TickerRecord | undefined,
): TickerRecord | undefined {
  if (!isRecord(wire)) return undefined;
  const { e, b, q } = wire;
  const latest = number(wire.p);
  if (!e || !b || !q || typeof e !== 'string' || typeof b !== 'string' || typeof q !== 'string') return undefined;
  if (latest === undefined || latest < 0) return undefined;
  const symbol = `${b}/${q}`;
  const fiat = number(wire.u) ?? Number.NaN;
  const changePercent = number(wire.c) ?? Number.NaN;
  const [high = '', low = '', baseVol = '', quoteVol = ''] = [wire.h, wire.l, wire.v, wire.w].map(text);
  const before = known(e, symbol);
  if (
    before?.latest === latest &&
    before.quoteVol === quoteVol &&
    before.baseVol === baseVol &&
    Object.is(before.changePercent, changePercent) &&
    Object.is(before.fiat, fiat) &&
    before.high === high &&
    before.low === low
  ) {
    return before;
  }
  return {
    exchange: e,
    fullName: text(wire.n) ?? '',
    symbol,
    base: b,
    quote: q,
    latest,
    fiat,
    changePercent,
    high,
    low,
    baseVol,
    quoteVol,
  };
}

const unknown = () => undefined;

interface StoredTicker {
  ticker: TickerRecord;
  /** Time at which the ticker was current, in milliseconds; 0 while unknown. */
  time: number;
}

/** Reads a ticker from storage, which has the record's own field names, and null for NaN. */
const readStored: Reader<StoredTicker> = (value) => {
  if (!isRecord(value)) return undefined;
  const { exchange: e, fullName: n, base: b, quote: q, latest: p, fiat: u, changePercent: c } = value;
  const { high: h, low: l, baseVol: v, quoteVol: w } = value;
  const ticker = readTicker({ e, n, b, q, p, u, c, h, l, v, w }, unknown);
  return ticker && { ticker, time: number(value.time) ?? 0 };
};

/** Reads a ticker in the list of the ticker service, which has other field names. */
export const readIndexTicker: Reader<TickerRecord> = (value) => {
  if (!isRecord(value)) return undefined;
  const { market: e, full_name: n, base: b, quote: q, price: p, fiat: u, change_percent: c } = value;
  const { high: h, low: l, volume: v, volume_to: w } = value;
  return readTicker({ e, n, b, q, p, u, c, h, l, v, w }, unknown);
};

/** Tickers that an earlier run of the app has stored. */
export function readStoredTickers(stored: string): StoredTicker[] {
  try {
    return listOf(readStored)(JSON.parse(stored)) ?? [];
  } catch {
    return [];
  }
}
