import { getHostConfig } from '@/core/host/HostConfig';
import { getReferralLink } from '@/core/referral/useReferral';
import { WEB_MIRROR_HOST } from '@/core/settings';
import { named } from '@/lib/common/named';

/** What a friend is invited to: a type of bot, or the exchange itself. */
export const InvitationType = named('gridTrading', 'fsa', 'register');
export type InvitationType = keyof typeof InvitationType;

/** Languages in which there are pictures and pages for invitations, besides English. */
const PICTURES: Readonly<Record<string, string>> = { 'zh-CN': 'cn', 'zh-TW': 'tw', ko: 'ko' };

const pictureOf = (name: string, locale: string): string =>
  `${getHostConfig().iconHost}/posters/${name}_${PICTURES[locale] ?? 'en'}.png`;

/** Addresses of a picture that invites a friend, and of the page to which its QR code leads. */
export function getPosterUrl(
  type: InvitationType,
  locale: string,
  code = '',
): { posterImgUrl: string; posterUrl: string } {
  if (type === InvitationType.register) {
    return { posterImgUrl: pictureOf('register', locale), posterUrl: getReferralLink(code) };
  }
  const { webInviteHost } = getHostConfig();
  const host = locale === 'zh-CN' && WEB_MIRROR_HOST ? WEB_MIRROR_HOST : webInviteHost;
  const page = type === InvitationType.fsa ? 'arbitrage' : 'grid';
  const lang = locale in PICTURES ? locale : 'en-US';
  return {
    posterImgUrl: pictureOf(page, locale),
    posterUrl: `${host}/offers/#/w/${page}/${encodeURIComponent(code)}?lang=${lang}`,
  };
}
