import { useWhiteList } from '@/core/account/useWhiteList';
import { useAppEnvVersion } from '@/core/host/HostConfigInitManager';

/** Whether the user's account may move. Undefined while that isn't known, and in the second edition. */
export function useMoveAdmission(): boolean | undefined {
  const { isV1 } = useAppEnvVersion();
  return useWhiteList(isV1 ? 'Migrate-V1ToV2' : undefined).state;
}

/** Whether the user is invited to move their account: it is still in the first edition, and its turn has come. */
export const useShouldShowUpdate = (): boolean => useMoveAdmission() === true;
