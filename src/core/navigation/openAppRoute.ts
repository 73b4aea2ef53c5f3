import { anything, mapOf, oneOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { openURL } from '@/platform/openURL';
import { Log } from '../log/Log';
import { fastReport } from '../reports/fastReport';
import { navigate } from './navigate';
import { openWebPage } from './openWebPage';
import { fullRoute, isRoute, MainRouterName } from './routes';

const fields = mapOf(anything);

const readRoute = recordOf(
  { name: text, type: oneOf(['app', 'video', 'webview', 'browser'] as const), params: fields, report: fields },
  'name',
);

/**
 * Reads the target of an entry in the remote configuration: a screen's name, an address, or a record with more details.
 */
export const readAppRoute = (value: unknown): ReadBy<typeof readRoute> | undefined =>
  typeof value === 'string' && value ? { name: value } : readRoute(value);

/** Parameters that fill in where coins go. Only the app's own buttons may: the configuration could name a stranger. */
const OWN_PARAMS = ['assetAddress', 'coinAddress'];

/**
 * Opens the target of an entry in the remote configuration. "link" opens its `url` outside the app. A screen that this
 * version of the app doesn't know opens nothing.
 */
export function openAppRoute(route: ReadBy<typeof readRoute>): void {
  const { name, report = {} } = route;
  const params =
    route.params && Object.fromEntries(Object.entries(route.params).filter(([field]) => !OWN_PARAMS.includes(field)));
  const { type = /^https?:/i.test(name) ? 'webview' : 'app' } = route;
  fastReport(report);
  const address = type === 'browser' ? name : name === 'link' && text(params?.url);
  const screen: string = type === 'video' ? MainRouterName.YoutubePlayer : fullRoute(name);
  const page = type === 'webview' ? name : screen === MainRouterName.webview && text(params?.url);
  if (address) openURL(address);
  else if (page) openWebPage(page, { title: text(params?.title) });
  else if (isRoute(screen)) navigate(screen, params);
  else if (name !== 'link') Log.w('navigation', `The configuration names an unknown screen: ${name}`);
}
