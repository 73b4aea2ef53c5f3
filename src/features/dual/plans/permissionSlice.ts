import type { Slice } from '@/core/store/AppState';
import type { DualPermissionInfo } from '@/lib/earn/wireDualPre';

export const DUAL_PERMISSION_CHANGE = 'dual_permission_change';

/** It outlives a sign-out: whose it is stands with it. */
export interface KeptPermission extends DualPermissionInfo {
  userId: string | undefined;
}

declare module '@/core/store/AppState' {
  interface RootState {
    dualPermission: KeptPermission | null;
  }
}

/** Whether the user may put money into plans, as the service told it last. The start loads this file: it stays small. */
export const dualPermissionSlice: Slice<KeptPermission | null> = {
  reducer: (state = null, { type, data }) =>
    type === DUAL_PERMISSION_CHANGE && data ? (data as KeptPermission) : state,
};
