import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('identity', 'identityPages');

export const screens = {
  [MainRouterName.KYCLevelOneApplyUS]: lazyScreen(() => import('./screens/KYCLevelOneApplyUS')),
  [MainRouterName.KycResultPage]: lazyScreen(() => import('./screens/KycResultPage')),
  [MainRouterName.KYCLevelTwoResult]: lazyScreen(() => import('./screens/KycLevelTwoResultPage')),
};
