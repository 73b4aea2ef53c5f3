import { forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { TokenPage } from '@/lib/common/useTokenPages';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireComment } from '@/lib/trade/wireFeed';

const SIZE = 20;

type Read = (page: number) => Observable<{ list: WireComment[]; total: number }>;

/**
 * Reads comments page by page; the number of a page is its token. Each deletion moves later comments towards the page
 * before. So if there are fewer comments than at the last read, the pages before are read again with the next one.
 * Lists leave out duplicates.
 */
export function commentPages(
  read: Read,
  onTotal: (total: number) => void,
): (token?: string) => Observable<TokenPage<WireComment>> {
  let known = 0;
  return (token) => {
    const page = Number(token ?? 1);
    return read(page).pipe(
      switchMap((answer) => {
        const moved = page > 1 ? Math.ceil(Math.max(0, known - answer.total) / SIZE) : 0;
        const again = Array.from({ length: Math.min(moved, page - 1) }, (_, place) => read(page - 1 - place));
        if (again.length === 0) return of({ ...answer, items: answer.list });
        return forkJoin(again).pipe(
          map((before) => ({ ...answer, items: [...before.reverse().flatMap(({ list }) => list), ...answer.list] })),
        );
      }),
      tap(({ total }) => {
        known = total;
        onTotal(total);
      }),
      map(({ items, total }) => ({ items, nextPageToken: page * SIZE < total ? String(page + 1) : undefined })),
    );
  };
}

export const readCommentsOf =
  (feedId: string, isSignedIn: boolean): Read =>
  (page) =>
    feedCalls.cbCommentList(feedId, isSignedIn, page, SIZE);
