import type { HostKey } from '@/lib/common/wireHosts';
import { originOf } from '@/platform/webAddress';
import { AppConstants } from '../constants/AppConstants';
import { USE_BETA } from '../settings';
import { EConfigVersion, hostEntry } from './hostTables';

/** Where pages of our own stand. What users upload lies on other hosts. */
const PAGE_HOSTS: readonly HostKey[] = ['webHost', 'webInviteHost', 'accountWebHost'];

/** Pages of both editions: people look at those of the other one too. */
function ownOrigins(): (string | undefined)[] {
  const entries = Object.values(EConfigVersion).flatMap((version) =>
    PAGE_HOSTS.map((key) => hostEntry(version, key, AppConstants.locale)),
  );
  return entries.map((entry) => entry && originOf(entry));
}

const isSecure = (url: string): boolean => originOf(url)?.startsWith('https://') ?? false;

/** Whether a page is ours, so that the app does what it asks. In the test build those of the sandbox are too. */
export const isOwnPage = (url: string): boolean =>
  (USE_BETA || isSecure(url)) && ownOrigins().some((origin) => origin !== undefined && origin === originOf(url));

/** Whether the user's session may be shown to the page: nobody on the way can read it, and nobody else gets it. */
export const mayKnowSession = (url: string): boolean => isSecure(url) && isOwnPage(url);
