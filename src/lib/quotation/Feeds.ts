import { defer, finalize, type Observable, Subject, startWith } from 'rxjs';

interface Feed<T> {
  latest?: T;
  readonly news: Subject<T>;
}

/**
 * Latest values by name, each kept only while it has subscribers. A new subscriber gets the latest value at once.
 *
 * A value is dropped only after the current turn of the event loop: when one screen takes over a market from another,
 * the subscription continues, and the server sends nothing anew.
 */
export class Feeds<T> {
  private readonly feeds = new Map<string, Feed<T>>();

  watch(name: string): Observable<T> {
    return defer(() => {
      const feed: Feed<T> = this.feeds.get(name) ?? { news: new Subject<T>() };
      this.feeds.set(name, feed);
      const values = feed.latest === undefined ? feed.news : feed.news.pipe(startWith(feed.latest));
      return values.pipe(finalize(() => void Promise.resolve().then(() => this.dropUnwatched(name))));
    });
  }

  isWatched(name: string): boolean {
    return this.feeds.has(name);
  }

  latest(name: string): T | undefined {
    return this.feeds.get(name)?.latest;
  }

  push(name: string, value: T): void {
    const feed = this.feeds.get(name);
    if (!feed) return;
    feed.latest = value;
    feed.news.next(value);
  }

  /**
   * Forgets the latest values. After a gap in the connection they may be old: new subscribers wait for the next one.
   */
  forget(): void {
    for (const feed of this.feeds.values()) feed.latest = undefined;
  }

  private dropUnwatched(name: string): void {
    if (!this.feeds.get(name)?.news.observed) this.feeds.delete(name);
  }
}
