import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreen } from '@/ui/lazyScreen';
import './routes';

export const screens = {
  [MainRouterName.RQScanner]: lazyScreen(() => import('./screens/QRScannerView')),
  [MainRouterName.SelectorPage]: lazyScreen(() => import('./screens/SelectorPage')),
  [MainRouterName.YoutubePlayer]: lazyScreen(() => import('./screens/YoutubePlayerPage')),
};
