import type { Slice } from '@/core/store/AppState';
import type { DualPermissionInfo } from '@/lib/earn/wireDualPre';

export const DUAL_PERMISSION_CHANGE = 'dual_permission_change';

/** A stored permission with the user that it belongs to, since it is kept after a sign-out. */
export interface KeptPermission extends DualPermissionInfo {
  userId: string | undefined;
}

declare module '@/core/store/AppState' {
  interface RootState {
    dualPermission: KeptPermission | null;
  }
}

/**
 * Whether the user may invest in plans, as the service said last. The app loads this file at its start: keep it small.
 */
export const dualPermissionSlice: Slice<KeptPermission | null> = {
  reducer: (state = null, { type, data }) =>
    type === DUAL_PERMISSION_CHANGE && data ? (data as KeptPermission) : state,
};
