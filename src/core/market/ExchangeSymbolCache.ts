import { BehaviorSubject, combineLatest, defaultIfEmpty, filter, map, merge, type Observable, take } from 'rxjs';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolLoader } from '@/lib/quotation/SymbolLoader';
import { quotesOf } from '@/lib/quotation/symbolData';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** The markets, in the forms in which screens list and search them. */
export interface SymbolData {
  /** All markets, in the exchange's order. */
  allSymbols: readonly SymbolRecord[];
  /** Markets by "BASE_QUOTE". */
  symbolMap: ReadonlyMap<string, SymbolRecord>;
  quotes: readonly string[];
}

function toSymbolData(allSymbols: readonly SymbolRecord[]): SymbolData | undefined {
  if (allSymbols.length === 0) return undefined;
  const symbolMap = new Map(allSymbols.map((record) => [`${record.base}_${record.quote}`, record]));
  return { allSymbols, symbolMap, quotes: quotesOf(allSymbols) };
}

/** Lists of the spot markets, and of all contracts. `data` has nothing until a list is known. */
export class ExchangeSymbolCache {
  static readonly spot = new ExchangeSymbolCache([SymbolDataProvider.spot]);
  static readonly future = new ExchangeSymbolCache([SymbolDataProvider.swap, SymbolDataProvider.future]);

  readonly data = new BehaviorSubject<SymbolData | undefined>(undefined);

  private constructor(private readonly loaders: readonly SymbolLoader[]) {}

  static init(): void {
    ExchangeSymbolCache.spot.follow();
    ExchangeSymbolCache.future.follow();
    SymbolDataProvider.init();
  }

  static start(): void {
    SymbolDataProvider.start();
  }

  static stop(): void {
    SymbolDataProvider.stop();
  }

  getCachedSymbolData(): SymbolData | undefined {
    return this.data.value;
  }

  getSymbolDataObservable(): Observable<SymbolData> {
    return this.data.pipe(filter((data) => data !== undefined));
  }

  /** Finds the record of a pair in any of the lists. Nothing once all lists are known and none has the pair. */
  getSymbol(base: string, quote: string): Observable<SymbolRecord | undefined> {
    return merge(...this.loaders.map((loader) => loader.find(`${base}/${quote}`))).pipe(
      filter((record) => record !== undefined),
      take(1),
      defaultIfEmpty(undefined),
    );
  }

  private follow(): void {
    combineLatest(this.loaders.map(({ list }) => list))
      .pipe(map((lists) => toSymbolData(lists.flatMap(({ symbols }) => symbols))))
      .subscribe(this.data);
  }
}
