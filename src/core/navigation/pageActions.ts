import { openURL } from '@/platform/openURL';
import { openAppRoute } from './openAppRoute';
import { openWebPage } from './openWebPage';

export const PageActionType = { web: 'web', app: 'app' } as const;
export type PageActionType = (typeof PageActionType)[keyof typeof PageActionType];

/** Target of a banner, as the configuration host sends it. */
export interface PageTarget {
  page_type?: string;
  /** Name of a screen, or an address. */
  page?: string;
  params?: object;
  url?: string;
}

export function jumpAppPage({ page_type, page, params, url }: PageTarget = {}): void {
  if (page && page_type === PageActionType.app) openAppRoute({ name: page, type: 'app', params: { ...params } });
  else if (page && page_type === PageActionType.web) openURL(page);
  else if (url) openURL(url);
}

/** Target of a guide card, as the configuration host sends it. */
export interface AppAction {
  /** "router" opens a screen, "webview" a web page in the app; anything else opens `url` outside the app. */
  type?: string;
  page_name?: string;
  params?: object;
  url?: string;
}

/** Opens the target of a guide card. `backRouterName` names the page that the user goes on to afterwards. */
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
