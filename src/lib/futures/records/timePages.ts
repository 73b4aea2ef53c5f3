import { map, type Observable } from 'rxjs';
import type { TokenPage } from '@/lib/common/useTokenPages';

/**
 * Page of a list whose next page is asked for by the time of the last record. That record can come again, so lists must
 * tell records apart by an id. A page whose records all have one time ends the list.
 */
export const timePage = <T>(
  answer: Observable<readonly T[]>,
  { limit, end, timeOf }: { limit: number; end?: string; timeOf: (record: T) => number },
): Observable<TokenPage<T>> =>
  answer.pipe(
    map((items) => {
      const last = items.at(-1);
      const next = last && items.length >= limit ? String(timeOf(last)) : undefined;
      return { items, nextPageToken: next === end ? undefined : next };
    }),
  );
