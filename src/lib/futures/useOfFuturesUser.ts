import { useMemo } from 'react';
import type { Observable } from 'rxjs';
import type { Live } from '@/lib/common/follow';
import { useLatest, useSubject } from '@/lib/common/streamHooks';
import { type FuturesUser, futuresUsers } from './FuturesUser';

/** For `Loaded`: what is known, and the way to have it read again. */
export type Loading<T> = Live<T> & { reload: () => void };

/** What a list of what is open now is about. */
export interface OpenList {
  /** Of one contract; of all where there is none. */
  symbol?: string;
  /** False while the screen isn't in front. */
  enabled?: boolean;
}

/**
 * The latest value of something that is kept of the signed-in user; `name` tells one thing from another. While it isn't
 * enabled the last value stays, and with another user it is gone at once.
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
