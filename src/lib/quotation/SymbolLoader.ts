import { BehaviorSubject, combineLatest, defer, filter, map, type Observable, type Subscription, take } from 'rxjs';
import { isRecord } from '../common/isRecord';
import { getLocalStorage } from '../common/localStorage';
import { poll } from '../common/polling';
import { listOf, type Reader } from '../common/readers';
import { requestWithRetry } from '../common/requestWithRetry';
import { readEach } from './readEach';
import { readStoredSymbol } from './readMarkets';
import { type SymbolList, toSymbolList } from './symbolData';
import type { SymbolRecord } from './symbolRecord';

const REFRESH_EVERY = 300_000;

interface LoaderOptions {
  name: string;
  storageKey: string;
  fetch: () => Observable<unknown>;
  read: Reader<SymbolRecord>;
}

/** One list of markets: the copy of the last run at once, then the exchange's, asked for again every five minutes. */
export class SymbolLoader {
  readonly list = new BehaviorSubject<SymbolList>(toSymbolList([]));
  /** The exchange has answered in this run. Until then a pair may only be missing in the copy of the last run. */
  private readonly isFresh = new BehaviorSubject(false);
  /** The exchange has been asked in vain. It is asked until it answers. */
  readonly hasFailed = new BehaviorSubject(false);
  private stored = '';
  private refreshing: Subscription | undefined;

  constructor(private readonly options: LoaderOptions) {}

  /** Reads the stored copy and starts, whatever storage answers. */
  init(): void {
    getLocalStorage()
      .get(this.options.storageKey)
      .subscribe((text) => {
        const symbols = readStored(text);
        if (symbols.length === 0 || this.isFresh.value) return;
        this.stored = text;
        this.list.next(toSymbolList(symbols));
      });
    this.start();
  }

  /** While the exchange can't be reached, the last good list stays, and it is asked until it answers. */
  start(): void {
    this.refreshing ??= poll(REFRESH_EVERY, () =>
      requestWithRetry(() => this.load(), {
        name: `getExchangeSymbols-${this.options.name}`,
        onRetry: () => this.hasFailed.next(true),
      }),
    ).subscribe((symbols) => this.update(symbols));
  }

  /** For people who don't want to wait for the next try. */
  retry(): void {
    this.stop();
    this.hasFailed.next(false);
    this.start();
  }

  stop(): void {
    this.refreshing?.unsubscribe();
    this.refreshing = undefined;
  }

  /** The record of a pair, or nothing once the exchange itself has named none. */
  find(symbol: string): Observable<SymbolRecord | undefined> {
    return combineLatest([this.list, this.isFresh]).pipe(
      filter(([{ map }, isFresh]) => isFresh || map.has(symbol)),
      map(([{ map }]) => map.get(symbol)),
      take(1),
    );
  }

  private load(): Observable<SymbolRecord[]> {
    return defer(this.options.fetch).pipe(
      map((markets) => {
        const listed = Array.isArray(markets) ? markets.filter((market) => market?.active !== false) : [];
        const symbols = readEach(listed, this.options.read);
        // No exchange is without markets: an empty answer is a broken one, and must not wipe what is known.
        if (symbols.length === 0) throw new Error('symbol list is empty');
        return symbols;
      }),
    );
  }

  private update(symbols: SymbolRecord[]): void {
    const text = JSON.stringify({ symbols });
    if (text !== this.stored) {
      this.stored = text;
      this.list.next(toSymbolList(symbols));
      getLocalStorage().set(this.options.storageKey, text);
    }
    this.isFresh.next(true);
    this.hasFailed.next(false);
  }
}

const readSymbols = listOf(readStoredSymbol);

function readStored(text: string): SymbolRecord[] {
  try {
    const stored: unknown = JSON.parse(text);
    return (isRecord(stored) && readSymbols(stored.symbols)) || [];
  } catch {
    return [];
  }
}
