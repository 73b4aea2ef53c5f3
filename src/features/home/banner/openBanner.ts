/*
 * Decides what a press on a banner does and reports the press. The requirements of the entry come
 * first: sign-in, then identity. Only when they are met is the banner's target opened, where the
 * dollar deposit wins over a route, a screen, a video or a link in the same banner.
 */
import type { AccountInfo } from '@/core/account/accountInfo';
import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { kycLevelOf } from '@/core/account/kycStatus';
import { navigate } from '@/core/navigation/navigate';
import { openAppRoute, readAppRoute } from '@/core/navigation/openAppRoute';
import { openWebPage } from '@/core/navigation/openWebPage';
import { isRoute, MainRouterName } from '@/core/navigation/routes';
import { ReportDualTrialEnum } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { jumpDepositUSDPage } from '@/features/usd-funding';
import { openURL } from '@/platform/openURL';
import type { Banner, BannerEntry } from './banners';

/** Website's page for dollar deposits. The app opens its own page in its place. */
const DOLLAR_DEPOSIT = '/en-US/signature_dw/deposit?utm_source=app_us_banner&from_app=1';
/**
 * Only the end of the link is compared, so the page is recognised on whichever host it stands.
 */
export const opensDollarDeposit = ({ link }: Banner): boolean => !!link?.endsWith(DOLLAR_DEPOSIT);

/**
 * Parameters by screen name. A screen that isn't listed opens with an empty object.
 */
const PARAMS: Readonly<Record<string, Record<string, string>>> = {
  [MainRouterName.DCFMTrialFundPage]: { from: ReportDualTrialEnum.fromHomeBanner },
  [MainRouterName.CommunityGroup]: { from_app: 'banner' },
};

function openLink({ link, linkType }: Banner): void {
  if (!link) return;
  if (linkType === 'webview') openWebPage(link);
  else if (linkType === 'browser') openURL(link);
}

/**
 * The first usable target wins. An `app` that is no known route skips the video and falls back to
 * the link: 'Casino' with a browser link opens that link.
 */
function openTarget(banner: Banner): void {
  const { app, ytbVideo } = banner;
  const route = readAppRoute(banner.route);
  if (route) openAppRoute(route);
  else if (app && isRoute(app)) openAppRoute({ name: app, type: 'app', params: PARAMS[app] ?? {} });
  else if (!app && ytbVideo) navigate(MainRouterName.YoutubePlayer, { ...ytbVideo });
  else openLink(banner);
}

/** Opens what a banner leads to, or first the sign-in or identity check that the banner asks for. */
export function openBanner({ id, requireLogin, requireKYC }: BannerEntry, banner: Banner, account: AccountInfo): void {
  // While the user's level isn't known, they aren't told to verify their identity.
  const isVerified = (kycLevelOf(account) ?? 2) >= 2;
  // requireKYC alone also sends a guest to the sign-in. After that, level 1 is below 2 and leads
  // to the identity page, while an unknown level counts as 2 and passes.
  if (!account.userId && (requireLogin || requireKYC)) {
    gotoSignInOrSignUp(undefined, { params: { lastScreen: `home_banner_${id}` } });
  } else if (requireKYC && !isVerified) navigate(MainRouterName.KycResultPage);
  else if (opensDollarDeposit(banner)) jumpDepositUSDPage(account);
  else openTarget(banner);
  // Runs after whichever branch was taken, so a press that ended at the sign-in is reported too.
  void ReportManager.report(`app_banner_click_${id}`, { from_app: id }, 'all');
}
