import { useCallback } from 'react';
import type { Observable } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import { useSubject } from '@/lib/common/streamHooks';
import { type TokenPage, useTokenPages } from '@/lib/common/useTokenPages';
import { futuresUsers } from './FuturesUser';

/** A list in pages of what belongs to the signed-in user: with another one it begins anew. */
export function useOwnPages<T>(
  read: (pageToken?: string) => Observable<TokenPage<T>>,
  idOf: (item: T) => string,
): ListSource<T> {
  const user = useSubject(futuresUsers());
  // biome-ignore lint/correctness/useExhaustiveDependencies: the tokens of a request tell whose list it is
  const own = useCallback((pageToken?: string) => read(pageToken), [read, user]);
  return useTokenPages({ read: own, idOf });
}
