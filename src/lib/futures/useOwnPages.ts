import { useCallback, useMemo } from 'react';
import type { Observable } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import { useSubject } from '@/lib/common/streamHooks';
import { type TokenPage, useTokenPages } from '@/lib/common/useTokenPages';
import { type FuturesUser, futuresUsers } from './FuturesUser';

/** Name of a record in a list. Where the service gives none, the record's own content tells it from others. */
export const recordId = (record: { id?: string }): string => record.id ?? JSON.stringify(record);

/** A list in pages that belongs to the signed-in user. With another user it begins anew. */
export function useOwnPages<T>(
  read: (pageToken?: string) => Observable<TokenPage<T>>,
  idOf: (item: T) => string,
  /** Emits when there may be newer items. */
  newsOf?: (user: FuturesUser) => Observable<unknown>,
): ListSource<T> {
  const user = useSubject(futuresUsers());
  // biome-ignore lint/correctness/useExhaustiveDependencies: the tokens of a request tell whose list it is
  const own = useCallback((pageToken?: string) => read(pageToken), [read, user]);
  const news = useMemo(() => (user ? newsOf?.(user) : undefined), [user, newsOf]);
  return useTokenPages({ read: own, idOf, news });
}
