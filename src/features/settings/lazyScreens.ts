import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('settings', 'verification');

export const screens = {
  [MainRouterName.LoggedInSettingPage]: lazyScreen(() => import('./screens/LoggedInSettingPage')),
  [MainRouterName.MyProfile]: lazyScreenWith(
    'settings',
    'verification',
    'inviter',
  )(() => import('./screens/MyProfilePage')),
};
