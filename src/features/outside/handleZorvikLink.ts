import { AccountManager } from '@/core/account/AccountManager';
import { signedInUserId } from '@/core/account/signedInUser';
import { AppConstants } from '@/core/constants/AppConstants';
import {
  buildZorvikLink,
  getZorvikLinkAppParams,
  getZorvikLinkWebUrl,
  type LinkFields,
  parseZorvikLink,
} from '@/core/links/appLinks';
import { navigate } from '@/core/navigation/navigate';
import { beginVisit, openRoute } from '@/core/navigation/openOutside';
import { type OutsideRoute, outsideRoute } from '@/core/navigation/outsideRoutes';
import { MainRouterName } from '@/core/navigation/routes';
import { keepReferralCode } from '@/core/referral/localReferralCode';
import { putLongString, report } from '@/core/reports/analytics';
import type { ReportValues } from '@/core/reports/DataReporter';
import { USE_BETA } from '@/core/settings';
import { text } from '@/lib/common/readers';

/** Names of pages in old links, and the names that these pages have now. */
const EARLIER_PAGES: Record<string, string> = { 'TRADE.bot.botOrderList': 'main.TRADE' };

/**
 * Reads the referral code, the page and its parameters from a link. Links of three generations name them differently.
 */
export function readLink(link: LinkFields) {
  const params = getZorvikLinkAppParams(link);
  const { pageName, referral, ref, inviteCode, shareId, shareType } = params;
  const page = text(link.page || pageName) ?? '';
  return {
    code: text(referral || ref || inviteCode) ?? '',
    page: EARLIER_PAGES[page] ?? page,
    params: shareId ? { share_id: shareId, qvOrderId: shareId, qvOrderType: shareType, ...params } : params,
  };
}

/** Page that a link opens. Undefined if the link names none, or one that links may not open. */
function routeOf(link: LinkFields): OutsideRoute | undefined {
  const { page, params } = readLink(link);
  // Anybody can write a link: the app would show their video under their headline as its own.
  if (page === MainRouterName.YoutubePlayer) return undefined;
  // Anybody can write a link, so it gives a web page no title: the page has its own.
  if (page === MainRouterName.webview) return outsideRoute(page, { url: params.url });
  if (page) return outsideRoute(page, params);
  return link.webOnly ? outsideRoute(MainRouterName.webview, { url: getZorvikLinkWebUrl(link, true) }) : undefined;
}

/** Reports a link as far as the app has understood it. All else in the link may be private. */
function reportLink({ source }: LinkFields, referral: string, route: OutsideRoute | undefined): void {
  const values: ReportValues = { page: route?.name, referral, source };
  putLongString(values, 'link', buildZorvikLink({ page: route?.name, params: { ...route?.params }, referral }));
  report('zorvik_link', values);
}

/** Keeps the referral code from a link. A user who is signed in is bound to the code some time later. */
export function keepCode(code: string): void {
  if (keepReferralCode(code) && signedInUserId()) AccountManager.delayAutoBindReferralCode();
}

/**
 * Opens the page that a link names. If the link needs a newer version of the app, offers the update instead. Other
 * addresses do nothing.
 */
export async function handleZorvikLink(address: string, offerUpdate: () => void): Promise<void> {
  const isWanted = beginVisit();
  const link = await parseZorvikLink(address);
  if (!link) return;
  const { code } = readLink(link);
  const route = routeOf(link);
  keepCode(code);
  reportLink(link, code, route);
  if (Number(link.minVersion) > Number(AppConstants.version)) offerUpdate();
  else if (route) await openRoute(route, isWanted);
}

/**
 * In the test build "/?dev" opens the list of developer pages, "/?gallery" the catalogue of the UI kit,
 * "/?gallery=PButton&theme=dark" one part of it.
 */
export function openDeveloperPages(address: string): boolean {
  const { dev, gallery, theme } = Object.fromEntries(new URL(address).searchParams);
  if (!USE_BETA || (dev === undefined && gallery === undefined)) return false;
  navigate('DeveloperPages', { gallery, theme });
  return true;
}
