import { BehaviorSubject, distinctUntilChanged, map, type Observable } from 'rxjs';
import { readEach } from './readEach';
import { type MarketPair, SubsPairMgr } from './SubsPairMgr';
import type { WireFuturesIndex, WireMarkPrice } from './wire';

export interface MarkPriceRecord {
  exchange: string;
  base: string;
  quote: string;
  price: string;
  index: string;
  /** Funding rate. */
  rate: string;
}

/** Futures indexes, in the service's own words: orders and positions compute with them. */
export interface FuturesIndexRecord {
  symbol: string;
  base: string;
  quote: string;
  index_price: string;
  mark_price: string;
  interest_margin: string;
  next_funding_rate: string;
  next_funding_time: string;
  /** Milliseconds since the epoch; 0 when the service names none. */
  update_time: number;
}

type Records<T> = ReadonlyMap<string, T>;

const symbolOf = ({ base, quote }: Pick<MarketPair, 'base' | 'quote'>): string => `${base}/${quote}`;

function requireNames({ b, q }: { b: string; q: string }): void {
  if (!b || !q) throw new Error('A price names no contract');
}

function readMarkPrice(wire: WireMarkPrice): MarkPriceRecord {
  requireNames(wire);
  const { e, b, q, p, i, r } = wire;
  return { exchange: e, base: b, quote: q, price: p, index: i, rate: r };
}

function readIndex(wire: WireFuturesIndex): FuturesIndexRecord {
  requireNames(wire);
  const { b, q, ip = '', mp = '', im = '', nfr = '', nft = '', t = 0 } = wire;
  return {
    symbol: `${b}/${q}`,
    base: b,
    quote: q,
    index_price: ip,
    mark_price: mp,
    interest_margin: im,
    next_funding_rate: nfr,
    next_funding_time: String(nft),
    update_time: t,
  };
}

/** Prices of perpetual contracts by "BASE/QUOTE". */
class ContractPrices<T> {
  private readonly records = new BehaviorSubject<Records<T>>(new Map());
  private readonly pool: SubsPairMgr;

  constructor(subscribe: (pairs: MarketPair[]) => void) {
    this.pool = new SubsPairMgr(subscribe);
  }

  protected watch<R>(pairs: readonly MarketPair[], select: (records: Records<T>) => R): Observable<R> {
    return this.pool.holding(pairs, this.records.pipe(map(select), distinctUntilChanged()));
  }

  protected watchBatch(pairs: readonly MarketPair[]): Observable<T[]> {
    return this.watch(pairs, (records) => pairs.flatMap((pair) => records.get(symbolOf(pair)) ?? []));
  }

  protected get current(): Records<T> {
    return this.records.value;
  }

  protected update(records: Records<T>): void {
    this.records.next(records);
  }
}

/** Each frame holds all watched contracts: one that it misses has no mark price. */
export class MarkPriceWebSocket extends ContractPrices<MarkPriceRecord> {
  getMarkPriceObservable(market: string, base: string, quote: string): Observable<MarkPriceRecord | undefined> {
    return this.watch([{ market, base, quote }], (records) => records.get(`${base}/${quote}`));
  }

  getMarkPriceObservableBatch(pairs: readonly MarketPair[]): Observable<MarkPriceRecord[]> {
    return this.watchBatch(pairs);
  }

  handleMarkPriceData(list: readonly WireMarkPrice[]): void {
    const records = readEach(list, readMarkPrice);
    if (records.length > 0) this.update(new Map(records.map((record) => [symbolOf(record), record])));
  }
}

export class FIndexWebsocket extends ContractPrices<FuturesIndexRecord> {
  /** Every index known, whenever one has changed. */
  getFIndexObservableByEx(market: string): Observable<Records<FuturesIndexRecord>> {
    return this.watch([{ market, base: '', quote: '' }], (records) => records);
  }

  getFIndexObservableByPair(market: string, base: string, quote: string): Observable<FuturesIndexRecord | undefined> {
    return this.watch([{ market, base, quote }], (records) => records.get(`${base}/${quote}`));
  }

  getFIndexObservableBatch(pairs: readonly MarketPair[]): Observable<FuturesIndexRecord[]> {
    return this.watchBatch(pairs);
  }

  handleData(list: readonly WireFuturesIndex[]): void {
    const records = readEach(list, readIndex);
    this.update(new Map([...this.current, ...records.map((record) => [record.symbol, record] as const)]));
  }
}
