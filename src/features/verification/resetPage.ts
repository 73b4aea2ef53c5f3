import { getHostConfig } from '@/core/host/HostConfig';

/**
 * Address of the web page for users who have lost their authenticator. `scene` is what its code had to confirm, in the
 * service's words.
 */
export const resetPage = (account: string, scene: string): string =>
  `${getHostConfig().accountWebHost}/ResetSecurityAccount?account=${encodeURIComponent(account)}&scene=${scene}`;
