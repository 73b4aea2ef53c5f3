/*
 * Registers the home tab and the announcements page as lazily imported screens. `HomeTab` chooses
 * its page while rendering, through a hook.
 */
import { useAppEnvVersion } from '@/core/host/HostConfigInitManager';
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { PageShape } from '@/ui/loading/PageShape';

const lazyScreen = lazyScreenWith('home', 'search', 'funds', 'identity', 'copyBots');

/**
 * Both pages are created once, outside `HomeTab`. A new component in each render would make React
 * mount the page again.
 */
const HomePageV2 = lazyScreen(() => import('./screens/HomePageV2'), PageShape);
const HomePage = lazyScreenWith('home', 'funds', 'identity', 'signIn')(() => import('./screens/HomePage'), PageShape);

/** Accounts of the first edition have a home page of their own. */
export const HomeTab = () => (useAppEnvVersion().isV1 ? <HomePage /> : <HomePageV2 />);

export const screens = {
  [MainRouterName.HomeAnnouncePage]: lazyScreenWith('home')(() => import('./screens/HomeAnnouncePage')),
};
