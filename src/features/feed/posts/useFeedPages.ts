import type { Observable } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import { type TokenPage, useTokenPages } from '@/lib/common/useTokenPages';
import { useWithoutGone, written } from './ownChanges';

interface Options<T> {
  /** The same function as long as it reads the same list. */
  read: (pageToken?: string) => Observable<TokenPage<T>>;
  idOf: (item: T) => string;
}

/** For `CommonRefreshList`: what people write, newest first. What the user publishes comes in front, what they delete goes. */
export function useFeedPages<T>({ read, idOf }: Options<T>): ListSource<T> {
  const pages = useTokenPages({ read, idOf, news: written });
  return { ...pages, list: useWithoutGone(pages.list, idOf) };
}
