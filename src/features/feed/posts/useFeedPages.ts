import type { Observable } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import { type TokenPage, useTokenPages } from '@/lib/common/useTokenPages';
import { useWithoutGone, written } from './ownChanges';

interface Options<T> {
  /** Reads a page. Another function counts as another list, so the same list needs the same function. */
  read: (pageToken?: string) => Observable<TokenPage<T>>;
  idOf: (item: T) => string;
}

/**
 * A list for `CommonRefreshList`, newest first. What the user publishes is added in front, and what they delete is left
 * out.
 */
export function useFeedPages<T>({ read, idOf }: Options<T>): ListSource<T> {
  const pages = useTokenPages({ read, idOf, news: written });
  return { ...pages, list: useWithoutGone(pages.list, idOf) };
}
