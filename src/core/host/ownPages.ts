import type { HostKey } from '@/lib/common/wireHosts';
import { originOf } from '@/platform/webAddress';
import { AppConstants } from '../constants/AppConstants';
import { USE_BETA } from '../settings';
import { EConfigVersion, hostEntry } from './hostTables';

/** Hosts of the exchange's own web pages. Files that users upload lie on other hosts. */
const PAGE_HOSTS: readonly HostKey[] = ['webHost', 'webInviteHost', 'accountWebHost'];

/** Origins of the own pages of both editions: users also open pages of the other edition. */
function ownOrigins(): (string | undefined)[] {
  const entries = Object.values(EConfigVersion).flatMap((version) =>
    PAGE_HOSTS.map((key) => hostEntry(version, key, AppConstants.locale)),
  );
  return entries.map((entry) => entry && originOf(entry));
}

const isSecure = (url: string): boolean => originOf(url)?.startsWith('https://') ?? false;

/**
 * Whether the exchange runs this page, so that the app may do what the page asks. The test build also counts the
 * sandbox's pages.
 */
export const isOwnPage = (url: string): boolean =>
  (USE_BETA || isSecure(url)) && ownOrigins().some((origin) => origin !== undefined && origin === originOf(url));

/**
 * Whether a page may get the user's session: only our own pages do, and only over https, where nobody on the way can
 * read it.
 */
export const mayKnowSession = (url: string): boolean => isSecure(url) && isOwnPage(url);
