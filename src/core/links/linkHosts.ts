import { pageOrigin } from '@/platform/startAddress';
import { originOf } from '@/platform/webAddress';
import { APP_LINK_HOSTS, PRODUCTION_HOSTS, sandboxOrigin, USE_BETA } from '../settings';

/** Where the pages stand that people share: on phones the app shows the same in their place. */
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

/** In a browser the app's own page can have been opened by a link. */
function ownPage(): readonly string[] {
  const own = pageOrigin();
  return own ? [own] : [];
}

/** Where every address is a link, whatever its path: hosts that have nothing else, and the app's own page. */
export const linkOnlyOrigins = (): readonly string[] => [...linkHosts(), ...ownPage()];

/** Whose addresses can be links into the app. */
export const appLinkOrigins = (): readonly string[] => [...(USE_BETA ? [sandboxOrigin()] : ofBuild()), ...ownPage()];
