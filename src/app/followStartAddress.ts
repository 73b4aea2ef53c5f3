import { navigate } from '@/core/navigation/navigate';
import { outsideRoute } from '@/core/navigation/outsideRoutes';
import { keepReferralCode } from '@/core/referral/localReferralCode';
import { USE_BETA } from '@/core/settings';
import { forgetStartQuery } from '@/platform/startAddress';

/**
 * How the exchange's web site leads into the app: "/?inviteCode=ZV1A2B&page=SignUp". The code waits for the sign-up, all
 * other parameters are the page's. In the test build "/?dev" opens the list of developer pages, "/?gallery" the catalogue
 * of the UI kit, "/?gallery=PButton&theme=dark" one part of it.
 */
export function followStartAddress(query: string): void {
  const { inviteCode, page, ...params } = Object.fromEntries(new URLSearchParams(query));
  if (USE_BETA && ('dev' in params || 'gallery' in params)) {
    navigate('DeveloperPages', { gallery: params.gallery, theme: params.theme });
    return;
  }
  if (inviteCode) keepReferralCode(inviteCode);
  const route = outsideRoute(page, params);
  if (route) navigate(route.name, route.params);
  if (inviteCode || route) forgetStartQuery();
}
