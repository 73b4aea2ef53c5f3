import { useMemo } from 'react';
import type { Observable } from 'rxjs';
import type { Live } from '@/lib/common/follow';
import { useLatest, useSubject } from '@/lib/common/streamHooks';
import { type FuturesUser, futuresUsers } from './FuturesUser';

/** Data for `Loaded`, with a function that reads the data again. */
export type Loading<T> = Live<T> & { reload: () => void };

/** Options for a list of open orders or triggers. */
export interface OpenList {
  /** Contract of the list; all contracts where there is none. */
  symbol?: string;
  /** False while the screen isn't in front. */
  enabled?: boolean;
}

/**
 * Latest value of a stream that belongs to the signed-in user; `name` tells one stream from another. While `enabled` is
 * false the last value stays; with another user it is gone at once.
 */
export function useOfFuturesUser<T>(
  name: string,
  follow: (user: FuturesUser) => Observable<T>,
  enabled = true,
): T | undefined {
  const user = useSubject(futuresUsers());
  // biome-ignore lint/correctness/useExhaustiveDependencies: the name tells when something else is wanted
  const stream = useMemo(() => (user && enabled ? follow(user) : undefined), [user, name, enabled]);
  return useLatest(stream, `${user?.id} ${name}`);
}
