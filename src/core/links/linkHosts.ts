import { pageOrigin } from '@/platform/startAddress';
import { originOf } from '@/platform/webAddress';
import { APP_LINK_HOSTS, PRODUCTION_HOSTS, sandboxOrigin, USE_BETA } from '../settings';

/** Where the pages stand that people share: on phones the app shows the same in their place. */
const SHARED: readonly (string | undefined)[] = [
  ...PRODUCTION_HOSTS.share,
  ...PRODUCTION_HOSTS.accountsWeb,
  ...PRODUCTION_HOSTS.web,
];

/** Hosts that have links alone: every address there is one, whatever its path. */
export const linkOnlyOrigins = (): readonly string[] =>
  USE_BETA ? [sandboxOrigin()] : APP_LINK_HOSTS.map((host) => `https://${host}`);

const ofBuild = (): readonly string[] =>
  [...linkOnlyOrigins(), ...SHARED]
    .map((address) => originOf(address ?? '') ?? '')
    .filter((origin) => origin.startsWith('https://'));

/** Whose addresses can be links into the app. In a browser that of its own page can be one too. */
export function appLinkOrigins(): readonly string[] {
  const own = pageOrigin();
  return [...(USE_BETA ? [sandboxOrigin()] : ofBuild()), ...(own ? [own] : [])];
}
