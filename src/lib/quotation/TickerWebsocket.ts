import { defer, distinctUntilChanged, EMPTY, filter, map, merge, type Observable, of, Subject, take } from 'rxjs';
import { MINUTE } from '../common/durations';
import { getLocalStorage } from '../common/localStorage';
import { atMostEvery } from './atMostEvery';
import { Feeds } from './Feeds';
import { QuotationChannel } from './QuotationChannel';
import { readEach } from './readEach';
import type { MarketPair } from './SubsPairMgr';
import { readStoredTickers, readTicker, type TickerMap, type TickerRecord } from './ticker';

const STORAGE_KEY = 'zorvik_cached_ticker_key';

/** A price of an earlier run that is older than this, in milliseconds, values nobody's coins. */
const STILL_CURRENT = MINUTE;

/** One exchange. */
class Board {
  readonly tickers = new Map<string, TickerRecord>();
  readonly followed = new Feeds<TickerRecord>();
}

/**
 * The latest ticker of every market. A thousand of them can come every second, so a frame costs one pass over its
 * entries and a word to those who follow one of them; whoever wants a whole exchange can ask to be told less often.
 */
export class TickerWebsocket extends QuotationChannel {
  private readonly boards = new Map<string, Board>();
  /** The exchanges of each frame, once it is taken in. */
  private readonly frames = new Subject<ReadonlySet<Board>>();
  private readonly restored = new Subject<void>();
  /** For each price that is known from an earlier run only: when it was the latest. */
  private readonly remembered = new WeakMap<TickerRecord, number>();

  /** What is known now, possibly from the last run of the app. */
  getTicker(market: string, base: string, quote: string): TickerRecord | undefined {
    return this.boards.get(market)?.tickers.get(`${base}/${quote}`);
  }

  /** What the market costs now; nothing while only an old price is remembered. */
  getCurrentTicker(market: string, base: string, quote: string): TickerRecord | undefined {
    const ticker = this.getTicker(market, base, quote);
    const time = ticker && this.remembered.get(ticker);
    return time === undefined || Math.abs(Date.now() - time) < STILL_CURRENT ? ticker : undefined;
  }

  /** What is known of a whole exchange, possibly from the last run. The map lives on: copy what must stand. */
  getTickers(market: string): TickerMap {
    return this.board(market).tickers;
  }

  /** What is known now, then each ticker of the pair. An unchanged one is the same record. */
  getTickerObservableByPair(market: string, base: string, quote: string): Observable<TickerRecord> {
    const known = merge(of(undefined), this.restored).pipe(map(() => this.getTicker(market, base, quote)));
    return merge(known, this.follow(market, base, quote)).pipe(
      filter((ticker) => ticker !== undefined),
      distinctUntilChanged(),
    );
  }

  /** One ticker as the exchange gives it now, never one that is merely remembered. */
  getFreshTicker(market: string, base: string, quote: string): Observable<TickerRecord> {
    return defer(() => {
      if (!this.board(market).followed.isWatched(`${base}/${quote}`)) this.pool.justReSubscribe();
      return this.follow(market, base, quote).pipe(take(1));
    });
  }

  /** The tickers known of the pairs, in the pairs' order, whenever one has changed. */
  getTickerObservableBatch(pairs: readonly MarketPair[]): Observable<TickerRecord[]> {
    return this.followBatch(pairs, ({ market, base, quote }) => this.getTicker(market, base, quote));
  }

  /** The same without prices that are merely remembered and old. */
  getCurrentTickerBatch(pairs: readonly MarketPair[]): Observable<TickerRecord[]> {
    return this.followBatch(pairs, ({ market, base, quote }) => this.getCurrentTicker(market, base, quote));
  }

  /** All tickers of an exchange: what is known now, then after a frame, at most one map every `interval` ms. */
  getTickerObservable(market: string, interval = 0): Observable<TickerMap> {
    const board = this.board(market);
    const frames = this.frames.pipe(filter((boards) => boards.has(board)));
    const known = defer(() => (board.tickers.size > 0 ? of(undefined) : EMPTY));
    return this.pool.holding(
      [{ market, base: '', quote: '' }],
      merge(known, frames.pipe(atMostEvery(interval))).pipe(map(() => new Map(board.tickers))),
    );
  }

  handleTickerData(list: readonly unknown[]): void {
    const known = (exchange: string, symbol: string) => this.boards.get(exchange)?.tickers.get(symbol);
    const tickers = readEach(list, (wire) => readTicker(wire, known));
    for (const ticker of tickers) {
      this.board(ticker.exchange).tickers.set(ticker.symbol, ticker);
      // A price that hasn't changed since the last run keeps its record, which counts as current from now on.
      this.remembered.delete(ticker);
    }
    for (const ticker of tickers) this.board(ticker.exchange).followed.push(ticker.symbol, ticker);
    this.frames.next(new Set(tickers.map(({ exchange }) => this.board(exchange))));
  }

  override onDisconnected(): void {
    for (const { followed } of this.boards.values()) followed.forget();
    super.onDisconnected();
  }

  /** Prices to start with: those of the last run, where no newer one has come already. */
  initTickerCache(): void {
    getLocalStorage()
      .get(STORAGE_KEY)
      .subscribe((text) => {
        const boards = new Set<Board>();
        for (const { ticker, time } of readStoredTickers(text)) {
          const board = this.board(ticker.exchange);
          if (board.tickers.has(ticker.symbol)) continue;
          board.tickers.set(ticker.symbol, ticker);
          this.remembered.set(ticker, time);
          boards.add(board);
        }
        this.restored.next();
        this.frames.next(boards);
      });
  }

  onAppPause(): void {
    const now = Date.now();
    const tickers = [...this.boards.values()].flatMap((board) =>
      [...board.tickers.values()].map((ticker) => ({ ...ticker, time: this.remembered.get(ticker) ?? now })),
    );
    if (tickers.length > 0) getLocalStorage().set(STORAGE_KEY, JSON.stringify(tickers));
  }

  private follow(market: string, base: string, quote: string): Observable<TickerRecord> {
    return this.pool.holding([{ market, base, quote }], this.board(market).followed.watch(`${base}/${quote}`));
  }

  private followBatch(
    pairs: readonly MarketPair[],
    read: (pair: MarketPair) => TickerRecord | undefined,
  ): Observable<TickerRecord[]> {
    return this.pool.holding(
      pairs,
      merge(of(undefined), this.frames).pipe(
        map(() => pairs.flatMap((pair) => read(pair) ?? [])),
        distinctUntilChanged((a, b) => a.length === b.length && a.every((ticker, index) => ticker === b[index])),
      ),
    );
  }

  private board(exchange: string): Board {
    const known = this.boards.get(exchange);
    if (known) return known;
    const board = new Board();
    this.boards.set(exchange, board);
    return board;
  }
}
