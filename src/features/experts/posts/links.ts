import { isOwnPage } from '@/core/host/ownPages';
import { leadsIntoApp } from '@/core/links/appLinks';
import { navigate } from '@/core/navigation/navigate';
import { openAppRoute } from '@/core/navigation/openAppRoute';
import { outsideRoute } from '@/core/navigation/outsideRoutes';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportDualTrialEnum } from '@/core/reports/eventNames';
import { handleZorvikLink } from '@/features/outside';
import { recordOf, text } from '@/lib/common/readers';
import { openURL } from '@/platform/openURL';
import { originOf, plainAddress } from '@/platform/webAddress';

const SECURE = 'https://';

/** The address, if it begins with "https": no other address that a user has written may be opened. */
export const secureAddress = (url: string): string | undefined =>
  originOf(url)?.startsWith(SECURE) ? plainAddress(url) : undefined;

const parse = (json: string | null | undefined): unknown => {
  try {
    return json ? JSON.parse(json) : undefined;
  } catch {
    return undefined;
  }
};

const readLink = recordOf({ shareUrlInf: recordOf({ url: text, urlTitle: text }, 'url') }, 'shareUrlInf');

export interface PostLink {
  url: string;
  /** Host that the link opens. The user judges the link by it, whatever the author calls the link. */
  host: string;
  title: string | undefined;
}

const LONGEST_HOST = 40;

/** Text for a host. A long one loses its beginning, since its end tells who owns it. */
const shownHost = (host: string): string => (host.length > LONGEST_HOST ? `…${host.slice(-LONGEST_HOST)}` : host);

/** Text for the host of an address that begins with "https"; nothing for any other. */
function hostOf(url: string): string | undefined {
  const origin = originOf(url);
  return origin?.startsWith(SECURE) ? shownHost(origin.slice(SECURE.length)) : undefined;
}

/** The link of a post. Anybody can have written it, so only https addresses count as links. */
export function linkOf(extra: string | null | undefined): PostLink | undefined {
  const { url = '', urlTitle } = readLink(parse(extra))?.shareUrlInf ?? {};
  const host = hostOf(url);
  return host ? { url: plainAddress(url), host, title: urlTitle || undefined } : undefined;
}

/**
 * Opens the link of a post. A link into the app, such as one to a shared bot, opens its page; all others open outside
 * the app, where nobody gets the user's session.
 */
export function openLink({ url }: Pick<PostLink, 'url'>, offerUpdate: () => void): void {
  if (leadsIntoApp(url)) void handleZorvikLink(url, offerUpdate);
  else openURL(url);
}

export const readActivity = recordOf({ name: text, openType: text, value: text, image: text }, 'value');
export type FeedActivityItem = NonNullable<ReturnType<typeof readActivity>>;

export const activityOf = (extraParams: string | undefined): FeedActivityItem | undefined =>
  readActivity(parse(extraParams));

/** Host that an activity opens; absent for pages of the app and our own web pages. */
export const hostOfActivity = ({ openType, value }: FeedActivityItem): string | undefined =>
  openType === 'app' || isOwnPage(value) ? undefined : hostOf(value);

/**
 * Opens an activity: one of the few pages that anything from outside may open, a web page of ours in the app, or any
 * other address outside the app.
 */
export function openActivity({ openType, value }: FeedActivityItem): void {
  if (openType === 'app') {
    const route = outsideRoute(value, { from: ReportDualTrialEnum.fromKOLshare });
    if (route) openAppRoute({ type: 'app', ...route, params: { ...route.params } });
  } else if (openType === 'webview' && isOwnPage(value)) navigate(MainRouterName.webview, { url: value });
  else openURL(secureAddress(value) ?? '');
}
