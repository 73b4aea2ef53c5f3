/*
 * Registers the home tab and the announcements page as screens whose code is imported on demand.
 * The tab's loader picks between two home pages by the configured edition.
 */
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { EConfigVersion } from '@/core/host/hostTables';
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { PageShape } from '@/ui/loading/PageShape';

const lazyScreen = lazyScreenWith('home', 'search', 'funds', 'identity', 'copyBots');

/**
 * A function, so that the edition is read when the loader runs and not when this module loads.
 */
const isFirstEdition = () => HostConfigInitManager.share.configVersion === EConfigVersion.v1;

/** Accounts of the first edition have a home page of their own. */
export const HomeTab = lazyScreen(
  () => (isFirstEdition() ? import('./screens/HomePageV1') : import('./screens/HomePageV2')),
  PageShape,
);

export const screens = {
  [MainRouterName.HomeAnnouncePage]: lazyScreenWith('home')(() => import('./screens/HomeAnnouncePage')),
};
