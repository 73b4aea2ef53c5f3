import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('staking');

/** Section about staking on the page with products that earn. It is as high as its content. */
export const StakingSection = lazyScreen(() => import('./list/StakingSection'));

export const screens = {
  [MainRouterName.FMStakingDetailPage]: lazyScreenWith(
    'staking',
    'bots',
    'botDetail',
    'botLife',
    'orderForms',
    'trading',
    'identity',
  )(() => import('./product/StakingDetailPage')),
  FMStakingPolicyPage: lazyScreen(() => import('./policy/StakingPolicyPage')),
};
