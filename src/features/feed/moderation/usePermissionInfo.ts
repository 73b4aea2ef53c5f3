import { useEffect } from 'react';
import { dispatchAccount, TYPE_ACCOUNT_PERMISSION_INFO } from '@/core/account/accountActions';
import { forUser } from '@/core/account/signedInUser';
import { useAppSelector } from '@/core/store/AppState';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { Permission } from '@/lib/trade/wireFeed';

const RETRIES = 3;
const NONE: Partial<Record<Permission, boolean>> = {};

/** The signed-in user's rights as a moderator, as far as they are known. The exchange checks them in any case. */
export const usePermissionInfo = (): Partial<Record<Permission, boolean>> =>
  useAppSelector(({ accountInfo }) => accountInfo.permissionInfo) ?? NONE;

/** Reads the signed-in user's rights as a moderator. They are kept in the account's record, and end with it. */
export function useFetchPermissionInfo(): void {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  useEffect(() => {
    if (userId === undefined) return;
    const asking = requestWithRetry(feedCalls.cbPermissionListGetRequest, {
      name: 'permissions',
      maxRetryCount: RETRIES,
    })
      .pipe(forUser(userId))
      .subscribe({
        next: (permissionInfo) => dispatchAccount(TYPE_ACCOUNT_PERMISSION_INFO, { permissionInfo }),
        error: () => {},
      });
    return () => asking.unsubscribe();
  }, [userId]);
}
