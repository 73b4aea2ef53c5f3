import { useMemo } from 'react';
import { map, type Observable } from 'rxjs';
import type { ListSource } from '../../../common/listSource';
import { useTokenPages } from '../../../common/useTokenPages';
import type { WirePage } from '../../../trade/wireBotAnswers';

export type Keyed<T> = T & { key: string };

const keyOf = ({ key }: { key: string }) => key;

/**
 * Pages of records that have no id: two records with the same content still count as two. Another `read` function
 * begins a new list.
 */
export function useRecordPages<T extends object>(
  read: (pageToken?: string) => Observable<WirePage<T> | null>,
): ListSource<Keyed<T>> {
  const readKeyed = useMemo(
    () => (pageToken?: string) =>
      read(pageToken).pipe(
        map((page) => ({
          items: (page?.results ?? []).map((record, place) => ({ ...record, key: `${pageToken ?? ''}/${place}` })),
          nextPageToken: page?.next_page_token || undefined,
        })),
      ),
    [read],
  );
  return useTokenPages({ read: readKeyed, idOf: keyOf });
}
