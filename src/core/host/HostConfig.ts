import { HOST_PATHS, type HostKey } from '@/lib/common/wireHosts';
import { isWebAddress } from '@/platform/webAddress';
import { AppConstants } from '../constants/AppConstants';
import { EConfigVersion, HOST_TABLE_VERSION, hostEntry } from './hostTables';

let currentVersion: EConfigVersion = EConfigVersion.v2;

export const currentHostVersion = (): EConfigVersion => currentVersion;

export const selectHostVersion = (version: EConfigVersion): void => {
  currentVersion = version;
};

/** Address of a service in the host table of one edition, without the suffix that base URLs add. */
export function getEvConfigHost(version: EConfigVersion, key: HostKey): string {
  const entry = hostEntry(version, key, AppConstants.locale);
  if (entry === undefined) throw { message: `getHost error: ${key}` };
  return entry;
}

export const hasHost = (key: HostKey): boolean => hostEntry(currentVersion, key, AppConstants.locale) !== undefined;

export type HostConfig = Readonly<Record<HostKey, string>> & {
  readonly version: number;
  readonly balanceApiHostV2: string;
  readonly futureApiHostV2: string;
  readonly FMHostV2: string;
};

function buildConfig(): HostConfig {
  const getters: PropertyDescriptorMap = {
    version: { value: HOST_TABLE_VERSION },
    balanceApiHostV2: { get: () => `${getEvConfigHost(currentVersion, 'balanceApiHost')}/v2` },
    futureApiHostV2: { get: () => `${getEvConfigHost(currentVersion, 'futureApiHost')}/v2` },
    FMHostV2: { get: () => `${getEvConfigHost(currentVersion, 'FMHost')}/v2` },
  };
  for (const key of Object.keys(HOST_PATHS) as HostKey[]) {
    getters[key] = { enumerable: true, get: () => getEvConfigHost(currentVersion, key) + HOST_PATHS[key][1] };
  }
  return Object.create(null, getters) as HostConfig;
}

const config = buildConfig();

/** Base URLs of all services. Read them at each use: they change with the edition and the language. */
export const getHostConfig = (): HostConfig => config;

/**
 * Address of a page of the exchange's website, in the user's language. A complete address stays as it is: the
 * configuration host's texts may hold one in place of a path.
 */
export const webPage = (path: string): string => (isWebAddress(path) ? path : config.webHost + path);

/** Domain of the exchange's website, such as "zorvik.example". */
export const webDomain = (): string => config.webHost.replace(/^[a-z]+:\/\/|[:/].*$/gi, '').toLowerCase();
