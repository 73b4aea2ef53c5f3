import { getEvConfigHost } from '@/core/host/HostConfig';
import { EConfigVersion } from '@/core/host/hostTables';
import { MOVE_PAGES } from '@/lib/account/wireAccountMove';
import { originOf } from '@/platform/webAddress';

const pageOf = (edition: EConfigVersion, page: keyof typeof MOVE_PAGES): string =>
  (originOf(getEvConfigHost(edition, 'webHost')) ?? '') + MOVE_PAGES[page];

/** Where people move their account, or what they had before they did. */
export const gerAccountUpdateUrl = (upgraded: boolean): string =>
  upgraded ? pageOf(EConfigVersion.v2, 'orders') : pageOf(EConfigVersion.v1, 'start');

/** Of an account that has moved: what it traded before. */
export const earlierHistoryUrl = (kind: 'bots' | 'manual'): string => pageOf(EConfigVersion.v2, kind);

export const moveGuideUrl = (): string => pageOf(EConfigVersion.v2, 'guide');
