import { useCallback, useEffect, useRef, useState } from 'react';
import { type Observable, of, type Subscription, switchMap } from 'rxjs';
import type { ListSource, PageParams } from './listSource';
import { requestWithRetry } from './requestWithRetry';

export interface TokenPage<T> {
  items: readonly T[];
  /** Token of the next page; absent or empty after the last one. */
  nextPageToken?: string;
}

type ReadPage<T> = (pageToken?: string) => Observable<TokenPage<T>>;

/**
 * Reads a page, and goes on to the next one while there is nothing to show: many lists leave records out. A page that
 * names itself as the next one is the last.
 */
const passEmptyPages = <T>(read: ReadPage<T>, token?: string): Observable<TokenPage<T>> =>
  read(token).pipe(
    switchMap(({ items, nextPageToken }) => {
      const next = nextPageToken === token ? undefined : nextPageToken;
      return items.length === 0 && next ? passEmptyPages(read, next) : of({ items, nextPageToken: next });
    }),
  );

interface Options<T> {
  /** Reads a page, which may be empty. Must stay the same function as long as the list is the same. */
  read: ReadPage<T>;
  idOf: (item: T) => string;
  /** Emits when there may be newer items. The first page is then read again, and its new items are added in front. */
  news?: Observable<unknown>;
}

interface State<T> {
  list: readonly T[];
  loading: boolean;
  error?: unknown;
  hasMore: boolean;
  next_page_token?: string;
}

/**
 * Joins two parts of a list. New items push others onto the next page, which then repeats them: each is listed once.
 */
function joined<T>(one: readonly T[], other: readonly T[], idOf: (item: T) => string): readonly T[] {
  const known = new Set(one.map(idOf));
  return [...one, ...other.filter((item) => !known.has(idOf(item)))];
}

const stateOf = <T>({ items, nextPageToken }: TokenPage<T>): State<T> => ({
  list: items,
  loading: false,
  hasMore: !!nextPageToken,
  next_page_token: nextPageToken || undefined,
});

/**
 * Adds the newest page in front. After a long sleep or a failure it may not reach the loaded items: then the list
 * starts anew.
 */
function withNewest<T>(before: State<T>, page: TokenPage<T>, idOf: (item: T) => string): State<T> {
  const known = new Set(before.list.map(idOf));
  const reaches = page.items.some((item) => known.has(idOf(item)));
  return reaches ? { ...before, list: joined(page.items, before.list, idOf) } : stateOf(page);
}

const NOTHING_YET: State<never> = { list: [], loading: true, hasMore: false };

/**
 * State of a list for `CommonRefreshList`, where each page has the token of the next one. Another `read` means another
 * list: items and requests of the previous one are dropped.
 */
export function useTokenPages<T>({ read, idOf, news }: Options<T>): ListSource<T> {
  const [held, hold] = useState<{ read: unknown; state: State<T> }>({ read, state: NOTHING_YET });
  const request = useRef<Subscription>(undefined);
  const setState = useCallback(
    (change: (before: State<T>) => State<T>) =>
      hold((before) => ({ read, state: change(before.read === read ? before.state : NOTHING_YET) })),
    [read],
  );
  const setParams = useCallback(
    ({ next_page_token: pageToken }: PageParams) => {
      request.current?.unsubscribe();
      setState((before) => ({ ...before, loading: true }));
      request.current = passEmptyPages(read, pageToken).subscribe({
        next: (page) =>
          setState((before) => {
            if (!pageToken) return stateOf(page);
            // The list has started anew meanwhile, so this page no longer follows it.
            if (before.next_page_token !== pageToken) return { ...before, loading: false };
            return stateOf({ ...page, items: joined(before.list, page.items, idOf) });
          }),
        error: (error) => setState((before) => ({ ...before, loading: false, error })),
      });
    },
    [read, idOf, setState],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was asked for another list ends with it
  useEffect(() => () => request.current?.unsubscribe(), [read]);
  useEffect(() => {
    let reading: Subscription | undefined;
    const listening = news?.subscribe(() => {
      reading?.unsubscribe();
      // Repeated until it succeeds: the next news can be hours away.
      reading = requestWithRetry(() => passEmptyPages(read), { name: 'newest items' }).subscribe((page) =>
        setState((before) => withNewest(before, page, idOf)),
      );
    });
    return () => {
      listening?.unsubscribe();
      reading?.unsubscribe();
    };
  }, [news, read, idOf, setState]);
  const state: State<T> = held.read === read ? held.state : NOTHING_YET;
  return { ...state, isError: state.error !== undefined, setParams };
}
