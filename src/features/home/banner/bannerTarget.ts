import { readAppRoute } from '@/core/navigation/openAppRoute';
import { MainRouterName } from '@/core/navigation/routes';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import type { MessageKey } from '@/locales/en';
import type { Banner } from './banners';
import { opensDollarDeposit } from './openBanner';

const PAGES: Readonly<Record<string, MessageKey>> = {
  [MainRouterName.CreateBot]: 'home_opens_bots',
  [MainRouterName.DepositUSDPage]: 'home_opens_dollars',
  [MainRouterName.TrialFund]: 'home_opens_trial_fund',
  [MainRouterName.DCFMTrialFundPage]: 'home_opens_trial_fund',
  [MainRouterName.ReferralProgram]: 'home_opens_referral',
  [MainRouterName.CommunityGroup]: 'home_opens_community',
};

/**
 * Names what a banner opens, for screen readers: all that the banner says is in its picture. A web page is named by its
 * site.
 */
export function bannerTarget(banner: Banner, $st: TextLookup): string | undefined {
  const { route, app, ytbVideo, link } = banner;
  const target = readAppRoute(route)?.name ?? app;
  const page = opensDollarDeposit(banner) ? 'home_opens_dollars' : PAGES[target ?? ''];
  if (page) return $st(page);
  return target === undefined && ytbVideo ? ytbVideo.title : (target ?? link)?.match(/^https?:\/\/([^/?#]+)/)?.[1];
}
