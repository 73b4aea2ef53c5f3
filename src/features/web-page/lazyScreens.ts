import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('webPage');

/** Page that shows a web page, for routes with an address of their own. */
export const WebViewPage = lazyScreen(() => import('./screens/WebViewPage'));

export const screens = { [MainRouterName.webview]: WebViewPage };
