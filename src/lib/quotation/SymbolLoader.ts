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
  /** Whether an exchange may have no such markets. Otherwise an empty list is a broken answer. */
  mayBeEmpty?: boolean;
}

/** A list of markets: the stored copy at once, then the exchange's list, read again every five minutes. */
export class SymbolLoader {
  readonly list = new BehaviorSubject<SymbolList>(toSymbolList([]));
  /**
   * Whether the exchange has answered since the start of the app. Until then a missing pair may only be missing in the
   * stored copy.
   */
  private readonly isFresh = new BehaviorSubject(false);
  /** Whether the exchange failed to answer. It is asked again until it does. */
  readonly hasFailed = new BehaviorSubject(false);
  private stored = '';
  private refreshing: Subscription | undefined;

  constructor(private readonly options: LoaderOptions) {}

  /** Reads the stored copy and starts to ask the exchange, whatever the storage answers. */
  init(): void {
    getLocalStorage()
      .get(this.options.storageKey)
      .subscribe((text) => {
        const symbols = readStored(text);
        if (symbols.length === 0 || this.stored) return;
        this.stored = text;
        this.list.next(toSymbolList(symbols));
      });
    this.start();
  }

  /** Starts to read the list again and again. While the exchange can't be reached, the last good list stays. */
  start(): void {
    this.refreshing ??= poll(REFRESH_EVERY, () =>
      requestWithRetry(() => this.load(), {
        name: `getExchangeSymbols-${this.options.name}`,
        onRetry: () => this.hasFailed.next(true),
      }),
    ).subscribe((symbols) => this.update(symbols));
  }

  /** Asks at once, for users who don't want to wait for the next try. */
  retry(): void {
    this.stop();
    this.hasFailed.next(false);
    this.start();
  }

  stop(): void {
    this.refreshing?.unsubscribe();
    this.refreshing = undefined;
  }

  /** Record of a pair; nothing once the exchange itself has answered without the pair. */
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
        const isAnswer = symbols.length > 0 || (this.options.mayBeEmpty && listed.length === 0);
        if (!isAnswer) throw new Error('symbol list is empty');
        return symbols;
      }),
    );
  }

  private update(symbols: SymbolRecord[]): void {
    const text = JSON.stringify({ symbols });
    // An empty list never replaces the known markets.
    if (symbols.length > 0 && text !== this.stored) {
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
