import { anything, mapOf, oneOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { openURL } from '@/platform/openURL';
import { fastReport } from '../reports/fastReport';
import { navigate } from './navigate';
import { MainRouterName } from './routes';

const fields = mapOf(anything);

const readRoute = recordOf(
  { name: text, type: oneOf(['app', 'video', 'webview', 'browser'] as const), params: fields, report: fields },
  'name',
);

/** Where an entry of the remote configuration leads: the name of a screen, an address, or a record with more to say. */
export const readAppRoute = (value: unknown): ReadBy<typeof readRoute> | undefined =>
  typeof value === 'string' && value ? { name: value } : readRoute(value);

export function openAppRoute(route: ReadBy<typeof readRoute>): void {
  const { name, params, report = {} } = route;
  const { type = /^https?:/i.test(name) ? 'webview' : 'app' } = route;
  fastReport(report);
  if (type === 'browser') openURL(name);
  else if (type === 'webview') navigate(MainRouterName.webview, { url: name, title: text(params?.title) });
  else navigate<string>(type === 'video' ? MainRouterName.YoutubePlayer : name, params);
}
