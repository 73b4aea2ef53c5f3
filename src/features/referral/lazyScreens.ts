import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('referral');

export const screens = {
  [MainRouterName.ReferralProgram]: lazyScreen(() => import('./screens/ReferralProgramPage')),
  [MainRouterName.MyReferralDetailListPage]: lazyScreen(() => import('./screens/MyReferralListPage')),
};
