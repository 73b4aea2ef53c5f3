import { type Observable, using } from 'rxjs';
import type { PairName } from './symbolRecord';

/** One market of one exchange. Without names it stands for all markets of the exchange. */
export interface MarketPair extends PairName {
  market: string;
}

interface Held<Pair> {
  readonly pair: Pair;
  count: number;
}

/**
 * Counts who watches what on one channel, so that screens with the same pair share one subscription. Each list that the
 * server gets replaces the one before, so it is always the whole list, told once for all changes of a turn.
 */
export class SubsPairMgr<Pair extends MarketPair = MarketPair> {
  private readonly held = new Map<string, Held<Pair>>();
  private told = '';
  private isDue = false;

  constructor(private readonly tell: (pairs: Pair[]) => void) {}

  /** The stream, with the pairs subscribed for as long as somebody listens. */
  holding<T>(pairs: readonly Pair[], stream: Observable<T>): Observable<T> {
    return using(
      () => {
        this.addSubscribePair(pairs);
        return { unsubscribe: () => this.removeSubscribePair(pairs) };
      },
      () => stream,
    );
  }

  addSubscribePair(pairs: readonly Pair[]): void {
    for (const pair of pairs) {
      const key = JSON.stringify(pair);
      const known = this.held.get(key);
      if (known) known.count += 1;
      else this.held.set(key, { pair, count: 1 });
    }
    this.tellLater();
  }

  removeSubscribePair(pairs: readonly Pair[]): void {
    for (const pair of pairs) {
      const key = JSON.stringify(pair);
      const known = this.held.get(key);
      if (known && --known.count === 0) this.held.delete(key);
    }
    this.tellLater();
  }

  /** Has the server send all pairs' state anew, as after each new list. */
  justReSubscribe(): void {
    this.told = '';
    this.tellLater();
  }

  private tellLater(): void {
    if (this.isDue) return;
    this.isDue = true;
    void Promise.resolve().then(() => {
      this.isDue = false;
      const list = this.wanted();
      const text = list
        .map(([key]) => key)
        .sort()
        .join();
      if (text === this.told) return;
      this.told = text;
      this.tell(list.map(([, { pair }]) => pair));
    });
  }

  /** A whole exchange holds its markets: rows that come and go over it must not make the server send all of it again. */
  private wanted(): [key: string, held: Held<Pair>][] {
    const all = [...this.held];
    const whole = new Set(all.flatMap(([, { pair }]) => (pair.base ? [] : pair.market)));
    return all.filter(([, { pair }]) => !pair.base || !whole.has(pair.market));
  }
}
