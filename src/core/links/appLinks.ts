import { firstValueFrom } from 'rxjs';
import { anything, mapOf } from '@/lib/common/readers';
import { getHostConfig } from '../host/HostConfig';
import { HttpUtils } from '../http/HttpUtils';
import { Log } from '../log/Log';
import { appLinkOrigins, linkOnlyOrigins } from './linkHosts';

/** Contents of a link. Fields without a name here go to the page, or into the address for a browser. */
export interface LinkFields {
  /** The link itself. */
  link?: string;
  /** Address of the same page for a browser. */
  url?: string;
  /** Address of the same page for a browser on a phone. */
  mUrl?: string;
  /** The route that the app opens. */
  page?: string;
  params?: Record<string, unknown>;
  /** The lowest version of the app that knows the page. */
  minVersion?: string;
  /** Set to any text when the link isn't for the app. */
  webOnly?: string;
  [field: string]: unknown;
}

const TAG = 'ZorvikLink';

/** Fields that describe the link itself: they go neither to the page nor into a browser's address. */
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

/** Addresses of pages that users share, with the page that the app opens instead. */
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

/** Decodes a part of an address. Anybody can write one, so a part that can't be decoded stays as it is. */
function decoded(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}

/** Reads the fields in an address. Nothing when the address is an ordinary web page instead of a link. */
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

/** Asks the service what a short link stands for: only the service knows. */
async function readShortLink({ pathname, search }: URL): Promise<LinkFields | null> {
  try {
    const fields = await firstValueFrom(HttpUtils.getData(getHostConfig().linkApiHost + pathname + search));
    return (mapOf(anything)(fields) as LinkFields | undefined) ?? null;
  } catch {
    Log.w(TAG, 'parse short link error');
    return null;
  }
}

/** Reads a link that opens the app. Nothing for any other text, or for an address on a foreign host. */
export async function parseZorvikLink(text: string): Promise<LinkFields | null> {
  const address = ownAddress(text);
  if (!address) return null;
  if (isShort(address)) return readShortLink(address);
  const fields = fieldsOf(address);
  return fields ? { link: text, ...fields } : null;
}

/** Whether an address opens a page of the app, rather than a page for a browser. */
export function leadsIntoApp(text: string): boolean {
  const address = ownAddress(text);
  if (!address) return false;
  const { page, pageName } = fieldsOf(address) ?? {};
  return isShort(address) || isSaid(page) || isSaid(pageName);
}

const without = (fields: LinkFields, names: readonly string[]) =>
  Object.entries(fields).filter(([name]) => !names.includes(name));

/** Parameters for the page that a link opens. */
export function getZorvikLinkAppParams(fields: LinkFields | null): Record<string, unknown> {
  const params = { ...fields?.params };
  for (const [name, value] of without(fields ?? {}, [...ABOUT, 'mUrl'])) {
    if (!isSaid(params[name])) params[name] = value;
  }
  return params;
}

/** Address at which a browser shows the contents of a link. */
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
