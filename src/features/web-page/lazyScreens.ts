import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('webPage');

export const screens = { [MainRouterName.webview]: lazyScreen(() => import('./screens/WebViewPage')) };
