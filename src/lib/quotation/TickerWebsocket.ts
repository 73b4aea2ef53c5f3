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

/** Age in milliseconds from which a price of an earlier run no longer counts as current. */
const STILL_CURRENT = MINUTE;

/** Tickers of one exchange. */
class Board {
  readonly tickers = new Map<string, TickerRecord>();
  readonly followed = new Feeds<TickerRecord>();
}

/**
 * Channel for the latest ticker of every market. A thousand tickers can arrive every second, so a message costs one
 * pass over its entries and a call for subscribers of single ones; subscribers of a whole exchange can ask for fewer
 * updates.
 */
export class TickerWebsocket extends QuotationChannel {
  private readonly boards = new Map<string, Board>();
  /** Exchanges with new tickers, after each message. */
  private readonly frames = new Subject<ReadonlySet<Board>>();
  private readonly restored = new Subject<void>();
  /** Time at which a price was current, for prices that are only known from an earlier run of the app. */
  private readonly remembered = new WeakMap<TickerRecord, number>();

  /** The known ticker of a market, possibly from an earlier run of the app. */
  getTicker(market: string, base: string, quote: string): TickerRecord | undefined {
    return this.boards.get(market)?.tickers.get(`${base}/${quote}`);
  }

  /** The ticker of a market if its price is current; nothing while only an old price is known. */
  getCurrentTicker(market: string, base: string, quote: string): TickerRecord | undefined {
    const ticker = this.getTicker(market, base, quote);
    const time = ticker && this.remembered.get(ticker);
    return time === undefined || Math.abs(Date.now() - time) < STILL_CURRENT ? ticker : undefined;
  }

  /**
   * All known tickers of an exchange, some possibly from an earlier run of the app. The map keeps changing: code that
   * needs a fixed state must copy it.
   */
  getTickers(market: string): TickerMap {
    return this.board(market).tickers;
  }

  /** The known ticker of a pair, then each new one. An unchanged ticker is the same object. */
  getTickerObservableByPair(market: string, base: string, quote: string): Observable<TickerRecord> {
    const known = merge(of(undefined), this.restored).pipe(map(() => this.getTicker(market, base, quote)));
    return merge(known, this.follow(market, base, quote)).pipe(
      filter((ticker) => ticker !== undefined),
      distinctUntilChanged(),
    );
  }

  /** A ticker that the exchange has sent over the current connection, never a stored one. */
  getFreshTicker(market: string, base: string, quote: string): Observable<TickerRecord> {
    return defer(() => {
      if (!this.board(market).followed.isWatched(`${base}/${quote}`)) this.pool.justReSubscribe();
      return this.follow(market, base, quote).pipe(take(1));
    });
  }

  /** Known tickers of the pairs, in the same order, whenever one has changed. */
  getTickerObservableBatch(pairs: readonly MarketPair[]): Observable<TickerRecord[]> {
    return this.followBatch(pairs, ({ market, base, quote }) => this.getTicker(market, base, quote));
  }

  /** Tickers of the pairs, without those that are only known from an earlier run and too old. */
  getCurrentTickerBatch(pairs: readonly MarketPair[]): Observable<TickerRecord[]> {
    return this.followBatch(pairs, ({ market, base, quote }) => this.getCurrentTicker(market, base, quote));
  }

  /**
   * All tickers of an exchange: the known ones at once, then a new map after a message, at most every `interval` ms.
   */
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

  /** Loads the prices that the last run stored, except where a newer one has arrived already. */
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
