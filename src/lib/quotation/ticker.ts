import { isRecord } from '../common/isRecord';
import { listOf, number, type Reader, text } from '../common/readers';

/** What the last 24 hours of a market come to. For showing and sorting only, so prices are plain numbers. */
export interface TickerRecord {
  exchange: string;
  /** Of the base coin. */
  fullName: string;
  /** "BTC/USDT" */
  symbol: string;
  base: string;
  quote: string;
  latest: number;
  /** The price of one base coin in US dollars; NaN where the exchange tells none, as with the change. */
  fiat: number;
  /** A fraction: 0.05 is 5 %. */
  changePercent: number;
  high: string;
  low: string;
  baseVol: string;
  quoteVol: string;
}

/** Tickers by "BASE/QUOTE". */
export type TickerMap = ReadonlyMap<string, TickerRecord>;

/** The ticker of a frame's entry: the record from before, when nothing has changed. */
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
  /** When it was the latest, in milliseconds; 0 where nobody knows. */
  time: number;
}

/** Storage holds the words of the record; what was NaN is null there. */
const readStored: Reader<StoredTicker> = (value) => {
  if (!isRecord(value)) return undefined;
  const { exchange: e, fullName: n, base: b, quote: q, latest: p, fiat: u, changePercent: c } = value;
  const { high: h, low: l, baseVol: v, quoteVol: w } = value;
  const ticker = readTicker({ e, n, b, q, p, u, c, h, l, v, w }, unknown);
  return ticker && { ticker, time: number(value.time) ?? 0 };
};

/** An entry of the ticker service's list, which has words of its own. */
export const readIndexTicker: Reader<TickerRecord> = (value) => {
  if (!isRecord(value)) return undefined;
  const { market: e, full_name: n, base: b, quote: q, price: p, fiat: u, change_percent: c } = value;
  const { high: h, low: l, volume: v, volume_to: w } = value;
  return readTicker({ e, n, b, q, p, u, c, h, l, v, w }, unknown);
};

/** The tickers that an earlier run has stored. */
export function readStoredTickers(stored: string): StoredTicker[] {
  try {
    return listOf(readStored)(JSON.parse(stored)) ?? [];
  } catch {
    return [];
  }
}
