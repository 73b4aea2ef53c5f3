import { useCallback, useEffect, useRef, useState } from 'react';
import { type Observable, of, type Subscription, switchMap } from 'rxjs';
import type { ListSource, PageParams } from './listSource';
import { requestWithRetry } from './requestWithRetry';

export interface TokenPage<T> {
  items: readonly T[];
  /** Absent after the last page. */
  nextPageToken?: string;
}

/** For lists that leave records out: a page that has nothing to show leads on to the next one. */
export const passEmptyPages = <T>(
  read: (pageToken?: string) => Observable<TokenPage<T>>,
  first?: string,
): Observable<TokenPage<T>> =>
  read(first).pipe(
    switchMap((page) =>
      page.items.length === 0 && page.nextPageToken ? passEmptyPages(read, page.nextPageToken) : of(page),
    ),
  );

interface Options<T> {
  /** The same function as long as it reads the same list. */
  read: (pageToken?: string) => Observable<TokenPage<T>>;
  idOf: (item: T) => string;
  /** Speaks when there may be newer items: they come in front, and what was loaded stays. */
  news?: Observable<unknown>;
}

interface State<T> {
  list: readonly T[];
  loading: boolean;
  error?: unknown;
  hasMore: boolean;
  next_page_token?: string;
}

/** What newer items push on comes again with the next page: each stands once. */
function joined<T>(one: readonly T[], other: readonly T[], idOf: (item: T) => string): readonly T[] {
  const known = new Set(one.map(idOf));
  return [...one, ...other.filter((item) => !known.has(idOf(item)))];
}

const stateOf = <T>({ items, nextPageToken }: TokenPage<T>): State<T> => ({
  list: items,
  loading: false,
  hasMore: nextPageToken !== undefined,
  next_page_token: nextPageToken,
});

/** After a long sleep, or a failure, the newest page may not reach down to what was loaded: the list then begins anew. */
function withNewest<T>(before: State<T>, page: TokenPage<T>, idOf: (item: T) => string): State<T> {
  const known = new Set(before.list.map(idOf));
  const reaches = page.items.some((item) => known.has(idOf(item)));
  return reaches ? { ...before, list: joined(page.items, before.list, idOf) } : stateOf(page);
}

const NOTHING_YET: State<never> = { list: [], loading: true, hasMore: false };

/**
 * For `CommonRefreshList`: a list whose pages each bring the token of the next one. With another `read` it is another list:
 * nothing of the one before stays, nor does its request.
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
      request.current = read(pageToken).subscribe({
        next: (page) =>
          setState((before) => {
            if (!pageToken) return stateOf(page);
            // The list has begun anew meanwhile: this page no longer follows it.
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
      // There may be no other news for hours.
      reading = requestWithRetry(read, { name: 'newest items' }).subscribe((page) =>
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
