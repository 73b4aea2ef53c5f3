import { getHostConfig } from '@/core/host/HostConfig';

/** The web page for people who have lost their authenticator. `scene` is what it was to confirm, in the service's words. */
export const resetPage = (account: string, scene: string): string =>
  `${getHostConfig().accountWebHost}/ResetSecurityAccount?account=${encodeURIComponent(account)}&scene=${scene}`;
