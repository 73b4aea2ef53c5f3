import { useMemo } from 'react';
import { catchError, of } from 'rxjs';
import { useLatest } from '@/lib/common/streamHooks';
import { EConfigVersion } from '../host/hostTables';
import type { AccountInfo } from './accountInfo';
import { type AccountOrigin, originOfAccount } from './migrateAccount';

const UNMOVED: AccountOrigin = { fromV1: false, migrateTime: 0 };

/**
 * Whether and when a user's account came from the first edition; "no" until that is known. Accounts that are still in
 * the first edition count as "no".
 */
export function useAccountMigrateInfo(
  account: Pick<AccountInfo, 'userId' | 'app'>,
): AccountOrigin & { loading: boolean } {
  const userId = account.app === EConfigVersion.v1 ? undefined : account.userId;
  const answer = useMemo(() => userId && originOfAccount(userId).pipe(catchError(() => of(UNMOVED))), [userId]);
  const origin = useLatest(answer || undefined, userId ?? '');
  return useMemo(() => ({ ...(origin ?? UNMOVED), loading: Boolean(userId) && !origin }), [userId, origin]);
}
