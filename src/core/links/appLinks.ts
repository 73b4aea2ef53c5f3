import { firstValueFrom } from 'rxjs';
import { anything, mapOf } from '@/lib/common/readers';
import { getHostConfig } from '../host/HostConfig';
import { HttpUtils } from '../http/HttpUtils';
import { Log } from '../log/Log';
import { appLinkOrigins, linkOnlyOrigins } from './linkHosts';

/** What a link says. Fields that aren't named here are for the page, or for the address in a browser. */
export interface LinkFields {
  /** The link itself. */
  link?: string;
  /** Where a browser shows the same. */
  url?: string;
  /** The same for browsers of phones. */
  mUrl?: string;
  /** The route that the app opens. */
  page?: string;
  params?: Record<string, unknown>;
  /** The lowest version of the app that knows the page. */
  minVersion?: string;
  /** Says, with any text, that the link isn't for the app. */
  webOnly?: string;
  [field: string]: unknown;
}

const TAG = 'ZorvikLink';

/** What only describes a link. */
const ABOUT: readonly string[] = [
  'link',
  'page',
  'params',
  'minVersion',
  'title',
  'desc',
  'preview',
  'webOnly',
  'noOG',
];

const isSaid = (value: unknown): boolean => value !== undefined && value !== null && value !== '';

/** The pages that people share: their addresses name what the app shows in their place. */
const SHARED_PAGES: readonly [address: RegExp, fields: (parts: readonly string[]) => LinkFields][] = [
  [/\/signup\/?$/, () => ({ page: 'SignUp' })],
  [/^\/share-bot\/[^/]+\/([^/]+)/, ([, share_id]) => ({ page: 'main.TRADE', share_id })],
  [
    /\/copy-bot\/([^/]+)\/([^/]+)/,
    ([, qvOrderType, qvOrderId]) => ({ page: 'BotFeedDetail', qvOrderType, qvOrderId, from: 'share' }),
  ],
];

const isShort = ({ pathname }: URL): boolean => pathname.startsWith('/sl/');

const readParams = mapOf(anything);

function paramsOf(text: string): LinkFields['params'] {
  try {
    return readParams(JSON.parse(text));
  } catch {
    Log.w(TAG, 'parse params error');
    return undefined;
  }
}

/** Anybody can write an address: one that nobody can read is taken as it stands. */
function decoded(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}

/** What an address says by itself; nothing when it is no link, but a page to be read. */
function fieldsOf(address: URL): LinkFields | undefined {
  const query: LinkFields = Object.fromEntries(address.searchParams);
  if (typeof query.params === 'string') query.params = paramsOf(query.params);
  for (const [pattern, fields] of SHARED_PAGES) {
    const parts = address.pathname.match(pattern);
    if (parts) return { ...query, ...fields(parts.map(decoded)) };
  }
  const isLink = address.pathname === '/' || linkOnlyOrigins().includes(address.origin);
  return isLink && address.search ? query : undefined;
}

const ownAddress = (text: string): URL | undefined => {
  const address = URL.canParse(text) ? new URL(text) : undefined;
  return address && appLinkOrigins().includes(address.origin) ? address : undefined;
};

/** What a short link stands for is known to the service alone. */
async function readShortLink({ pathname, search }: URL): Promise<LinkFields | null> {
  try {
    const fields = await firstValueFrom(HttpUtils.getData(getHostConfig().linkApiHost + pathname + search));
    return (mapOf(anything)(fields) as LinkFields | undefined) ?? null;
  } catch {
    Log.w(TAG, 'parse short link error');
    return null;
  }
}

/** Reads a link that opens the app. Whatever else a text may be, also an address of somebody else's, is nothing. */
export async function parseZorvikLink(text: string): Promise<LinkFields | null> {
  const address = ownAddress(text);
  if (!address) return null;
  if (isShort(address)) return readShortLink(address);
  const fields = fieldsOf(address);
  return fields ? { link: text, ...fields } : null;
}

/** Whether an address leads to a page of the app, rather than to one for a browser. */
export function leadsIntoApp(text: string): boolean {
  const address = ownAddress(text);
  if (!address) return false;
  const { page, pageName } = fieldsOf(address) ?? {};
  return isShort(address) || isSaid(page) || isSaid(pageName);
}

const without = (fields: LinkFields, names: readonly string[]) =>
  Object.entries(fields).filter(([name]) => !names.includes(name));

/** What the page of a link is opened with. */
export function getZorvikLinkAppParams(fields: LinkFields | null): Record<string, unknown> {
  const params = { ...fields?.params };
  for (const [name, value] of without(fields ?? {}, [...ABOUT, 'mUrl'])) {
    if (!isSaid(params[name])) params[name] = value;
  }
  return params;
}

/** Where a browser shows what a link is about. */
export function getZorvikLinkWebUrl(fields: LinkFields | null, mobile: boolean): string {
  if (!fields) return '';
  const { url = '', mUrl } = fields;
  const address = mobile && mUrl ? mUrl : url;
  if (!URL.canParse(address)) return url;
  const page = new URL(address);
  const missing = without(fields, [...ABOUT, 'url', 'mUrl']).filter(([name]) => !page.searchParams.get(name));
  for (const [name, value] of missing) page.searchParams.set(name, String(value));
  return missing.length > 0 ? page.href : url;
}

/** Writes a link. Fields without a value are left out. */
export function buildZorvikLink({ origin = appLinkOrigins()[0], ...fields }: LinkFields & { origin?: string }): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(fields)) {
    if (value) query.set(name, name === 'params' ? JSON.stringify(value) : String(value));
  }
  return `${origin}/?${query}`;
}
