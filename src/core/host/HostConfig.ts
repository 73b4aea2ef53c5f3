import { HOST_PATHS, type HostKey } from '@/lib/common/wireHosts';
import { AppConstants } from '../constants/AppConstants';
import { EConfigVersion, HOST_TABLE_VERSION, hostEntry } from './hostTables';

let currentVersion: EConfigVersion = EConfigVersion.v2;

export const currentHostVersion = (): EConfigVersion => currentVersion;

export const selectHostVersion = (version: EConfigVersion): void => {
  currentVersion = version;
};

/** The entry of a key in the table of one edition, without the suffix of its service. */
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

/** Base URLs of all services. Read them when they are needed: they follow the edition and the language. */
export const getHostConfig = (): HostConfig => config;

/** A page of the exchange's web site in the user's language. */
export const webPage = (path: string): string => config.webHost + path;

/** The name that the exchange goes by in the web: "zorvik.example". */
export const webDomain = (): string => config.webHost.replace(/^[a-z]+:\/\/|[:/].*$/gi, '').toLowerCase();
