import { BehaviorSubject, type Observable, Subscription } from 'rxjs';
import { requestWithRetry } from '../common/requestWithRetry';
import { now } from '../common/serverTime';
import { intervalLength, type KlineRecord, mergeCandles } from './candles';
import { type KlineHistory, QuotationService } from './QuotationService';
import { getGlobalQuotationSocketMgr } from './QuotationSocketMgr';
import type { MarketPair } from './SubsPairMgr';
import type { KlineInterval } from './wire';

export interface CandleMarket extends MarketPair {
  interval: KlineInterval;
}

export interface Candles {
  /**
   * Candles, oldest first; the last one still changes. Unchanged candles stay the same objects. Absent until the
   * service has answered.
   */
  candles?: readonly KlineRecord[];
  /** Whether there are older candles than the first one. */
  hasEarlier: boolean;
  /** Whether the service fails to answer. It is asked again until it does. */
  hasFailed: boolean;
  /**
   * Grows when several missed candles have arrived at once. A chart that adds candles one by one then has to start
   * anew.
   */
  revision: number;
}

/** Number of candles in one request: enough to fill a chart several times. */
const CANDLES_A_LOAD = 500;

/**
 * Candles of a market for a chart: the history as far back as the user has looked, and the current candle. They are
 * kept while nobody subscribes, and brought up to date for the next subscriber.
 */
export class CandleSeries {
  readonly state = new BehaviorSubject<Candles>({ hasEarlier: false, hasFailed: false, revision: 0 });
  /** Candles that arrived since the connection was opened. An answer with the history may be older than these. */
  private live: readonly KlineRecord[] = [];
  /** Start of the candle since which changes may have been missed; absent when nothing is missing. */
  private missingFrom: number | undefined = 0;
  private refreshing: Subscription | undefined;
  private loadingEarlier: Subscription | undefined;

  constructor(private readonly market: CandleMarket) {}

  follow(): Subscription {
    const { market, base, quote, interval } = this.market;
    const socket = getGlobalQuotationSocketMgr().getKlineWebSocket();
    const following = new Subscription(() => {
      this.onBreak();
      this.refreshing?.unsubscribe();
      this.loadingEarlier?.unsubscribe();
    });
    following.add(socket.breaks.subscribe(() => this.onBreak()));
    this.refresh();
    following.add(socket.getKlineObservable(base, quote, interval, market).subscribe((news) => this.onLive(news)));
    return following;
  }

  /** Asks for missing candles at once, instead of after the usual wait. */
  readonly retry = (): void => this.refresh();

  /**
   * Loads older candles, when the left end of the chart becomes visible. While an answer is awaited, further calls do
   * nothing.
   */
  readonly loadEarlier = (): void => {
    const [first] = this.state.value.candles ?? [];
    const isAsking = this.loadingEarlier && !this.loadingEarlier.closed;
    if (!first || !this.state.value.hasEarlier || isAsking) return;
    this.loadingEarlier = this.ask(first.time - this.span(), first.time).subscribe({
      next: ({ data, hasMore }) =>
        this.show({ candles: mergeCandles(data, this.state.value.candles ?? []), hasEarlier: hasMore }),
      // The next drag of the chart asks again.
      error: () => {},
    });
  };

  private onLive(news: readonly KlineRecord[]): void {
    this.live = mergeCandles(this.live, news);
    const { candles } = this.state.value;
    if (!candles) return;
    this.show({ candles: mergeCandles(candles, news) });
    if (this.missingFrom === undefined || !this.refreshing?.closed) return;
    // Each message has the whole candle. If it is the last known one, nothing was missed.
    if (news.some(({ time }) => time === this.missingFrom)) this.missingFrom = undefined;
    else this.refresh();
  }

  private onBreak(): void {
    this.missingFrom ??= this.state.value.candles?.at(-1)?.time ?? 0;
    this.live = [];
  }

  /** Loads missing candles, or starts anew when more are missing than a chart shows. */
  private refresh(): void {
    this.refreshing?.unsubscribe();
    const askNewest = () => {
      const end = now();
      return this.ask(Math.max(this.missingFrom ?? 0, end - this.span()), end);
    };
    this.refreshing = requestWithRetry(askNewest, {
      name: 'candles',
      onRetry: () => this.show({ hasFailed: true }),
    }).subscribe(({ data, hasMore }) => {
      const { candles = [], hasEarlier, revision } = this.state.value;
      const [first] = data;
      const goesOn = candles.length > 0 && (!first || first.time <= (this.missingFrom ?? 0));
      if (!goesOn) this.loadingEarlier?.unsubscribe();
      const known = goesOn ? mergeCandles(candles, data) : data;
      this.missingFrom = this.live.length > 0 ? undefined : known.at(-1)?.time;
      const next = mergeCandles(known, this.live);
      const isJump = candles.length > 0 && (!goesOn || next.length > candles.length + 1);
      this.show({
        candles: next,
        revision: isJump ? revision + 1 : revision,
        hasEarlier: goesOn ? hasEarlier : hasMore,
        hasFailed: false,
      });
    });
  }

  private ask(start: number, end: number): Observable<KlineHistory> {
    const { market: exchange, base, quote, interval } = this.market;
    return QuotationService.getKlineData({ exchange, base, quote, interval, start, end });
  }

  private span(): number {
    return CANDLES_A_LOAD * intervalLength(this.market.interval);
  }

  private show(change: Partial<Candles>): void {
    this.state.next({ ...this.state.value, ...change });
  }
}
