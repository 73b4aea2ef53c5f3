import { defer, type Observable, tap } from 'rxjs';
import { AppState, dispatch, useAppSelector } from '@/core/store/AppState';
import { type LiveData, useFresh } from '@/core/useLive';
import { DualCoinMgrAPI } from '@/lib/earn/dualPreCalls';
import type { DualPermissionInfo } from '@/lib/earn/wireDualPre';
import { DUAL_PERMISSION_CHANGE, type KeptPermission } from './permissionSlice';

const changeDualPermission = (permission: KeptPermission): void => dispatch(DUAL_PERMISSION_CHANGE, permission);

/** Stores what the service answers about the user who is signed in now. */
const keeping = <T extends DualPermissionInfo | undefined>(ask: () => Observable<T>): Observable<T> =>
  defer(() => {
    const { userId } = AppState.getState().accountInfo;
    return ask().pipe(tap((permission) => changeDualPermission({ ...permission, userId })));
  });

export const requestPermissionTypeAction = (): Observable<DualPermissionInfo> =>
  keeping(DualCoinMgrAPI.getPermissionType);

export const applyForPermission = (answers: string): Observable<DualPermissionInfo | undefined> =>
  keeping(() => DualCoinMgrAPI.applyForPermission(answers));

/** The stored permission of a user; nothing while it isn't known. */
export const permissionOf = (
  kept: KeptPermission | null,
  userId: string | undefined,
): DualPermissionInfo | undefined => (kept && kept.userId === userId ? kept : undefined);

export const usePermissionTypeData = (): DualPermissionInfo | undefined =>
  useAppSelector(({ dualPermission, accountInfo }) => permissionOf(dualPermission, accountInfo.userId));

/**
 * Whether the user may invest in plans. Read again whenever the page comes to the front, for example after the exam.
 */
export const usePermissionType = (): LiveData<DualPermissionInfo> =>
  useFresh('getPermissionType', usePermissionTypeData(), requestPermissionTypeAction);
