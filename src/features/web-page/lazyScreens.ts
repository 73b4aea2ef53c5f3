import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('webPage');

/** For routes that show one page of the web site. */
export const WebViewPage = lazyScreen(() => import('./screens/WebViewPage'));

export const screens = { [MainRouterName.webview]: WebViewPage };
