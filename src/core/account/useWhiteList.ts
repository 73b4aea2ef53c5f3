import { useMemo } from 'react';
import { catchError, map, of } from 'rxjs';
import { recordOf, text } from '@/lib/common/readers';
import { useLatest } from '@/lib/common/streamHooks';
import { authorized } from '@/lib/trade/api/calls';
import { getHostConfig } from '../host/HostConfig';
import { useAppSelector } from '../store/AppState';

/** Parts of the app that each user has to apply for. */
export type ModuleTag = 'Stripe-ACH' | 'Migrate-V1ToV2';

const readApplication = recordOf({ status: text });

/** Whether the signed-in user was admitted to a part of the app. Nothing while that isn't known, or without a `tag`. */
export function useWhiteList(tag: ModuleTag | undefined): { state?: boolean; loading: boolean } {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const answer = useMemo(
    () =>
      userId !== undefined && tag !== undefined
        ? authorized.get(`${getHostConfig().balanceApiHost}/application/`, { module_tag: tag }).pipe(
            map((application) => readApplication(application)?.status === 'ACCEPTED'),
            catchError(() => of(false)),
          )
        : undefined,
    [userId, tag],
  );
  const state = useLatest(answer, `${userId} ${tag}`);
  return { state, loading: answer !== undefined && state === undefined };
}
