import { type Observable, using } from 'rxjs';
import type { PairName } from './symbolRecord';

/** A market of an exchange. With empty coin names it stands for all markets of the exchange. */
export interface MarketPair extends PairName {
  market: string;
}

interface Held<Pair> {
  readonly pair: Pair;
  count: number;
}

/**
 * Counts the subscribers of each pair on one channel, so that screens with the same pair share a subscription. Each
 * list that the server gets replaces the previous one, so the whole list is sent, once for all changes in a turn of the
 * event loop.
 */
export class SubsPairMgr<Pair extends MarketPair = MarketPair> {
  private readonly held = new Map<string, Held<Pair>>();
  private told = '';
  private isDue = false;

  constructor(private readonly tell: (pairs: Pair[]) => void) {}

  /** The given stream, which keeps the pairs subscribed while it has subscribers itself. */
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

  /** Makes the server send the state of all pairs again, as it does after each new list. */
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

  /**
   * Pairs to subscribe to. Single pairs are left out while their whole exchange is subscribed: rows that come and go
   * must not make the server send everything again.
   */
  private wanted(): [key: string, held: Held<Pair>][] {
    const all = [...this.held];
    const whole = new Set(all.flatMap(([, { pair }]) => (pair.base ? [] : pair.market)));
    return all.filter(([, { pair }]) => !pair.base || !whole.has(pair.market));
  }
}
