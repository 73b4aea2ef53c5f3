import { getEvConfigHost } from '@/core/host/HostConfig';
import { EConfigVersion } from '@/core/host/hostTables';
import { MOVE_PAGES } from '@/lib/account/wireAccountMove';
import { originOf } from '@/platform/webAddress';

const pageOf = (edition: EConfigVersion, page: keyof typeof MOVE_PAGES): string =>
  (originOf(getEvConfigHost(edition, 'webHost')) ?? '') + MOVE_PAGES[page];

/**
 * Web page on which the user moves their account or, if it is `upgraded` already, finds their earlier bots and orders.
 */
export const gerAccountUpdateUrl = (upgraded: boolean): string =>
  upgraded ? pageOf(EConfigVersion.v2, 'orders') : pageOf(EConfigVersion.v1, 'start');

/** Web page with what a moved account traded before its move. */
export const earlierHistoryUrl = (kind: 'bots' | 'manual'): string => pageOf(EConfigVersion.v2, kind);

export const moveGuideUrl = (): string => pageOf(EConfigVersion.v2, 'guide');
