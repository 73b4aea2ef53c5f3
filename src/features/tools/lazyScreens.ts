/*
 * Ties the routes of the tools to their screens, each wrapped in a function so that this module
 * doesn't import them up front.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('tools');

export const screens = {
  [MainRouterName.RQScanner]: lazyScreen(() => import('./screens/QRScannerView')),
  [MainRouterName.SelectorPage]: lazyScreen(() => import('./screens/SelectorPage')),
  [MainRouterName.YoutubePlayer]: lazyScreen(() => import('./screens/YoutubePlayerPage')),
};
