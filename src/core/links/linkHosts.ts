import { pageOrigin } from '@/platform/startAddress';
import { originOf } from '@/platform/webAddress';
import { APP_LINK_HOSTS, PRODUCTION_HOSTS, sandboxOrigin, USE_BETA } from '../settings';

/** Hosts of the pages that users share. On phones the app opens its own page instead. */
const SHARED: readonly (string | undefined)[] = [
  ...PRODUCTION_HOSTS.share,
  ...PRODUCTION_HOSTS.accountsWeb,
  ...PRODUCTION_HOSTS.web,
];

const linkHosts = (): readonly string[] =>
  USE_BETA ? [sandboxOrigin()] : APP_LINK_HOSTS.map((host) => `https://${host}`);

const ofBuild = (): readonly string[] =>
  [...linkHosts(), ...SHARED]
    .map((address) => originOf(address ?? '') ?? '')
    .filter((origin) => origin.startsWith('https://'));

/** Origin of the app's own page in a browser: a link can have opened it. */
function ownPage(): readonly string[] {
  const own = pageOrigin();
  return own ? [own] : [];
}

/**
 * Origins where every address is a link into the app, whatever its path: hosts made for links, and the app's own page.
 */
export const linkOnlyOrigins = (): readonly string[] => [...linkHosts(), ...ownPage()];

/** Origins whose addresses can be links into the app. */
export const appLinkOrigins = (): readonly string[] => [...(USE_BETA ? [sandboxOrigin()] : ofBuild()), ...ownPage()];
