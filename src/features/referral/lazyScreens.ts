/*
 * Maps the referral routes to their screens. Each import sits in a function, so that loading this
 * table doesn't by itself load the code of the screens.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('referral', 'vip');

export const screens = {
  [MainRouterName.ReferralProgram]: lazyScreen(() => import('./screens/ReferralProgramPage')),
  [MainRouterName.MyReferralDetailListPage]: lazyScreen(() => import('./screens/MyReferralListPage')),
  [MainRouterName.InvitationChannel]: lazyScreen(() => import('./screens/ReferralInviteLinkPager')),
  ReferralRulesDetail: lazyScreen(() => import('./screens/ReferralRulesDetailPage')),
};
