import { openBrowserTab } from '@/platform/browserTab';
import { isOwnPage } from '../host/ownPages';
import { navigate } from './navigate';
import { MainRouterName, type RouteParams } from './routes';

/**
 * Shows a web page. Our own pages open inside the app. All others open in the phone's browser, where they can't pass
 * for the app.
 */
export function openWebPage(url: string, more: Omit<RouteParams['webview'], 'url'> = {}): void {
  if (isOwnPage(url)) navigate(MainRouterName.webview, { url, ...more });
  else openBrowserTab(url);
}
