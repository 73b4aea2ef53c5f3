import { BehaviorSubject, distinctUntilChanged, map, merge, type Observable, scan } from 'rxjs';
import { number, type Reader, recordOf, text } from '../common/readers';
import { Feeds } from './Feeds';
import { QuotationChannel } from './QuotationChannel';
import { readEach } from './readEach';
import type { MarketPair } from './SubsPairMgr';

export interface MarkPriceRecord {
  exchange: string;
  base: string;
  quote: string;
  price: string;
  index: string;
  /** Funding rate. */
  rate: string;
}

/**
 * Index price, mark price and funding of a contract. Field names are those of the service, as code for orders and
 * positions expects them.
 */
export interface FuturesIndexRecord {
  symbol: string;
  base: string;
  quote: string;
  index_price: string;
  mark_price: string;
  interest_margin: string;
  next_funding_rate: string;
  next_funding_time: string;
  /** Time of the record in milliseconds since the epoch; 0 when the service names none. */
  update_time: number;
}

/** Fields in their order: exchange, contract (two coins), mark price, index price, funding rate. */
const wireMarkPrice = recordOf({ e: text, b: text, q: text, p: text, i: text, r: text });

const readMarkPrice: Reader<MarkPriceRecord> = (wire) => {
  const { e = '', b, q, p = '', i = '', r = '' } = wireMarkPrice(wire) ?? {};
  return b && q ? { exchange: e, base: b, quote: q, price: p, index: i, rate: r } : undefined;
};

/**
 * Fields in their order: contract (two coins), index price, mark price, interest margin, next funding rate and its
 * time, time of the record.
 */
const wireIndex = recordOf({ b: text, q: text, ip: text, mp: text, im: text, nfr: text, nft: text, t: number });

const readIndex: Reader<FuturesIndexRecord> = (wire) => {
  const { b, q, ip = '', mp = '', im = '', nfr = '', nft = '', t = 0 } = wireIndex(wire) ?? {};
  if (!b || !q) return undefined;
  return {
    symbol: `${b}/${q}`,
    base: b,
    quote: q,
    index_price: ip,
    mark_price: mp,
    interest_margin: im,
    next_funding_rate: nfr,
    next_funding_time: nft,
    update_time: t,
  };
};

/** Channel for mark prices. Each message has all subscribed contracts: one that is missing has no mark price. */
export class MarkPriceWebSocket extends QuotationChannel {
  private readonly records = new BehaviorSubject<ReadonlyMap<string, MarkPriceRecord>>(new Map());

  getMarkPriceObservable(market: string, base: string, quote: string): Observable<MarkPriceRecord | undefined> {
    return this.getMarkPriceObservableBatch([{ market, base, quote }]).pipe(
      map(([record]) => record),
      distinctUntilChanged(),
    );
  }

  /** Mark prices of the pairs, in the same order. Pairs without one are left out. */
  getMarkPriceObservableBatch(pairs: readonly MarketPair[]): Observable<MarkPriceRecord[]> {
    const select = (records: ReadonlyMap<string, MarkPriceRecord>) =>
      pairs.flatMap(({ base, quote }) => records.get(`${base}/${quote}`) ?? []);
    return this.pool.holding(pairs, this.records.pipe(map(select)));
  }

  handleMarkPriceData(list: readonly unknown[]): void {
    const records = readEach(list, readMarkPrice);
    this.records.next(new Map(records.map((record) => [`${record.base}/${record.quote}`, record])));
  }
}

/** Futures indexes by "BASE/QUOTE". */
export type FuturesIndexMap = ReadonlyMap<string, FuturesIndexRecord>;

const WHOLE_EXCHANGE = '';
const NO_INDEXES: FuturesIndexMap = new Map();

const withRecords = (before: FuturesIndexMap, records: readonly FuturesIndexRecord[]): FuturesIndexMap =>
  new Map([...before, ...records.map((record) => [record.symbol, record] as const)]);

export class FIndexWebsocket extends QuotationChannel {
  private readonly indexes = new Feeds<FuturesIndexRecord>();
  private readonly boards = new Feeds<FuturesIndexMap>();

  getFIndexObservableByPair(market: string, base: string, quote: string): Observable<FuturesIndexRecord> {
    return this.pool.holding([{ market, base, quote }], this.indexes.watch(`${base}/${quote}`));
  }

  /** Indexes of the pairs. The map grows until all are known, and each change gives a new map. */
  getFIndexObservableBatch(pairs: readonly MarketPair[]): Observable<FuturesIndexMap> {
    const records = merge(...pairs.map(({ base, quote }) => this.indexes.watch(`${base}/${quote}`)));
    return this.pool.holding(pairs, records.pipe(scan((known, record) => withRecords(known, [record]), NO_INDEXES)));
  }

  getFIndexObservableByEx(market: string): Observable<FuturesIndexMap> {
    return this.pool.holding([{ market, base: '', quote: '' }], this.boards.watch(WHOLE_EXCHANGE));
  }

  handleData(list: readonly unknown[]): void {
    const records = readEach(list, readIndex);
    for (const record of records) this.indexes.push(record.symbol, record);
    this.boards.push(WHOLE_EXCHANGE, withRecords(this.boards.latest(WHOLE_EXCHANGE) ?? NO_INDEXES, records));
  }

  override onDisconnected(): void {
    this.indexes.forget();
    this.boards.forget();
    super.onDisconnected();
  }
}
