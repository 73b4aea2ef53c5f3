import { useWhiteList } from '@/core/account/useWhiteList';
import { useAppEnvVersion } from '@/core/host/HostConfigInitManager';

/** Whether the user is invited to move their account: it is still in the first edition, and it is its turn. */
export function useShouldShowUpdate(): boolean {
  const { isV1 } = useAppEnvVersion();
  return useWhiteList(isV1 ? 'Migrate-V1ToV2' : undefined).state === true;
}
