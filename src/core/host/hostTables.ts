import { HOST_PATHS, type HostKey } from '@/lib/common/wireHosts';
import { type HostKind, PRODUCTION_HOSTS, sandboxOrigin, USE_BETA } from '../settings';

/**
 * The two editions of the service, in the services' own words. Accounts made before the second edition existed stay on
 * the first.
 */
export const EConfigVersion = { v1: 'v1', v2: 'v2' } as const;
export type EConfigVersion = (typeof EConfigVersion)[keyof typeof EConfigVersion];

export const HOST_TABLE_VERSION = 2024082101;

/** Kind of host for each service that isn't on the API host. */
const KINDS: Partial<Record<HostKey, HostKind>> = {
  webHost: 'web',
  webInviteHost: 'web',
  accountHost: 'accounts',
  accountWebHost: 'accountsWeb',
  pushHost: 'notification',
  configHost: 'config',
  avatarHost: 'avatar',
  webSocketHost: 'stream',
  accountWebSocketHost: 'stream',
  feedImageHost: 'postImage',
  shareHost: 'share',
};

const WEB_LANGUAGES = ['zh-CN', 'zh-TW', 'ko', 'id', 'de', 'ja', 'pt', 'es'];
const webPath = (locale: string): string => (WEB_LANGUAGES.includes(locale) ? `/${locale}` : '/en-US');

/**
 * Address of a service as the host table has it, without the suffix that base URLs add. Nothing when this edition has
 * no such service.
 */
export function hostEntry(version: EConfigVersion, key: HostKey, locale: string): string | undefined {
  const kind = KINDS[key] ?? 'api';
  if (kind === 'share' && version === EConfigVersion.v1) return undefined;
  const [path] = HOST_PATHS[key];
  if (USE_BETA) {
    const origin = sandboxOrigin();
    return (kind === 'stream' ? origin.replace(/^http/, 'ws') : origin) + path;
  }
  const [first, second] = PRODUCTION_HOSTS[kind];
  const host = version === EConfigVersion.v1 ? first : second;
  if (!host) return undefined;
  return key === 'webHost' ? host + webPath(locale) : host + path;
}
