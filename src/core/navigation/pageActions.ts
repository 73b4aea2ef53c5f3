import { openURL } from '@/platform/openURL';
import { openAppRoute } from './openAppRoute';
import { openWebPage } from './openWebPage';

export const PageActionType = { web: 'web', app: 'app' } as const;
export type PageActionType = (typeof PageActionType)[keyof typeof PageActionType];

/** Where a banner of the configuration host leads. */
export interface PageTarget {
  page_type?: string;
  /** A route, or an address. */
  page?: string;
  params?: object;
  url?: string;
}

export function jumpAppPage({ page_type, page, params, url }: PageTarget = {}): void {
  if (page && page_type === PageActionType.app) openAppRoute({ name: page, type: 'app', params: { ...params } });
  else if (page && page_type === PageActionType.web) openURL(page);
  else if (url) openURL(url);
}

/** Where a guide card of the configuration host leads. */
export interface AppAction {
  /** "router", "webview"; anything else opens `url` outside the app. */
  type?: string;
  page_name?: string;
  params?: object;
  url?: string;
}

/** `backRouterName` tells the page where to go on to afterwards. */
export function commonAppActionFunc({ type, page_name, params, url }: AppAction = {}, backRouterName?: string): void {
  if (type === 'router') {
    const name = page_name;
    if (name)
      openAppRoute({ name, type: 'app', params: backRouterName ? { ...params, backRouterName } : { ...params } });
  } else if (url) {
    if (type === 'webview') openWebPage(url);
    else openURL(url);
  }
}
