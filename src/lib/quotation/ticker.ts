import { isRecord } from '../common/isRecord';
import type { WireTicker } from './wire';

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
  /** The price of one base coin in US dollars. */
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
export function readTicker(wire: WireTicker, symbol: string, before: TickerRecord | undefined): TickerRecord {
  const latest = Number(wire.p);
  const fiat = Number(wire.u);
  const changePercent = Number(wire.c);
  if (
    before?.latest === latest &&
    before.quoteVol === wire.w &&
    before.baseVol === wire.v &&
    Object.is(before.changePercent, changePercent) &&
    Object.is(before.fiat, fiat) &&
    before.high === wire.h &&
    before.low === wire.l
  ) {
    return before;
  }
  if (!(latest >= 0) || !wire.e || !wire.b || !wire.q) throw new Error('A ticker names no market or no price');
  return {
    exchange: wire.e,
    fullName: wire.n,
    symbol,
    base: wire.b,
    quote: wire.q,
    latest,
    fiat,
    changePercent,
    high: wire.h,
    low: wire.l,
    baseVol: wire.v,
    quoteVol: wire.w,
  };
}

/** The tickers that an earlier run has stored. */
export function readStoredTickers(text: string): TickerRecord[] {
  try {
    const list: unknown = JSON.parse(text);
    return Array.isArray(list) ? list.filter(isTicker) : [];
  } catch {
    return [];
  }
}

const isTicker = (value: unknown): value is TickerRecord =>
  isRecord(value) &&
  typeof value.exchange === 'string' &&
  typeof value.symbol === 'string' &&
  Number(value.latest) >= 0;
