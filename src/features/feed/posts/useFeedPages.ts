import { useMemo } from 'react';
import type { Observable } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import { type TokenPage, useTokenPages } from '@/lib/common/useTokenPages';
import { useWithoutGone, written } from './ownChanges';

interface Options<T> {
  /** Reads a page. Another function counts as another list, so the same list needs the same function. */
  read: (pageToken?: string) => Observable<TokenPage<T>>;
  idOf: (item: T) => string;
  /** What the user has just sent. It stands in front, also while the pages that are read don't have it yet. */
  sent?: readonly T[];
}

const NONE: readonly never[] = [];

/**
 * A list for `CommonRefreshList`, newest first. What the user publishes is added in front, and what they delete is left
 * out.
 */
export function useFeedPages<T>({ read, idOf, sent = NONE }: Options<T>): ListSource<T> {
  const pages = useTokenPages({ read, idOf, news: written });
  const list = useMemo(() => {
    if (sent.length === 0) return pages.list;
    const ids = new Set(sent.map(idOf));
    const read = new Map(pages.list.map((item) => [idOf(item), item]));
    return [...sent.map((item) => read.get(idOf(item)) ?? item), ...pages.list.filter((item) => !ids.has(idOf(item)))];
  }, [pages.list, sent, idOf]);
  return { ...pages, list: useWithoutGone(list, idOf) };
}
