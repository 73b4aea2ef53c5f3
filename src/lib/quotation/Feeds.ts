import { defer, finalize, type Observable, Subject, startWith } from 'rxjs';

interface Feed<T> {
  latest?: T;
  readonly news: Subject<T>;
}

/**
 * Values by name, each kept only while somebody watches it. A newcomer gets the latest at once.
 *
 * A value outlives the turn in which its last watcher leaves: when one screen takes a market over from another, the
 * subscription stays as it is, and the server sends nothing anew.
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

  /** After a gap in the connection nobody knows whether the latest values still hold: newcomers wait for the next. */
  forget(): void {
    for (const feed of this.feeds.values()) feed.latest = undefined;
  }

  private dropUnwatched(name: string): void {
    if (!this.feeds.get(name)?.news.observed) this.feeds.delete(name);
  }
}
