import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { PageShape } from '@/ui/loading/PageShape';

const lazyScreen = lazyScreenWith('home', 'search', 'funds', 'identity', 'copyBots');

export const HomeTab = lazyScreen(() => import('./screens/HomePageV2'), PageShape);

export const screens = {
  [MainRouterName.HomeAnnouncePage]: lazyScreenWith('home')(() => import('./screens/HomeAnnouncePage')),
};
