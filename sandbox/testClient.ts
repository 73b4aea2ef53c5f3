import { constants, createDecipheriv, createHmac, publicEncrypt } from 'node:crypto';
import { request } from 'node:http';
import { TEST_TRADING_KEY } from '@/lib/common/wireTestKeys';
import type { Sandbox } from './server';

const FUNDING_MS = 8 * 3_600_000;
const COMMON_QUERY = 'client_id=test_android_v2&device_id=test&app_ver=1.0.0';

export interface Sent {
  method?: string;
  body?: unknown;
  headers?: Record<string, string>;
}

/** Sends one request exactly as given; fails when the answer breaks off. */
export function send(
  sandbox: Pick<Sandbox, 'url'>,
  path: string,
  { method = 'POST', body, headers }: Sent = {},
): Promise<string> {
  return new Promise((resolve, reject) => {
    const sent = request(sandbox.url + path, { method, headers }, (response) => {
      let text = '';
      response.on('data', (chunk) => {
        text += chunk;
      });
      response.on('end', () => resolve(text));
      response.on('error', reject);
    });
    sent.on('error', reject);
    sent.end(body === undefined ? '' : JSON.stringify(body));
  });
}

export async function command(sandbox: Sandbox, name: string, body: unknown = {}) {
  return JSON.parse(await send(sandbox, `/sandbox/${name}`, { body }));
}

/** Moves the clock to a minute after a funding: they come at 0:00, 8:00 and 16:00 UTC, whatever a test is doing. */
export async function passFunding(sandbox: Sandbox): Promise<void> {
  await command(sandbox, 'clock', { advanceMs: FUNDING_MS - (Date.now() % FUNDING_MS) + 60_000 });
}

/** Makes a call with the common query parameters, and returns its envelope. */
export async function call(sandbox: Pick<Sandbox, 'url'>, path: string, sent?: Sent) {
  return JSON.parse(await send(sandbox, withCommonQuery(path), sent));
}

export function withCommonQuery(path: string): string {
  return path + (path.includes('?') ? '&' : '?') + COMMON_QUERY;
}

export function bearer(...tokens: string[]): Record<string, string> {
  return { authorization: `Bearer ${tokens.join('|')}` };
}

/** Exchanges the access token for a trading token. Returns a function that makes signed calls with it. */
export async function spotCaller(sandbox: Pick<Sandbox, 'url'>, accessToken: string, kind: 'spot' | 'trader' = 'spot') {
  const secret = '0123456789abcdef0123456789ABCDEF';
  const key = { key: TEST_TRADING_KEY, padding: constants.RSA_PKCS1_PADDING };
  const { data } = await call(sandbox, '/apis/mapi/v1/trade_token/', {
    body: { secret: publicEncrypt(key, Buffer.from(secret)).toString('base64') },
    headers: bearer(accessToken),
  });
  const cipher = createDecipheriv('aes-256-cbc', secret, secret.slice(0, 16));
  const signingSecret = cipher.update(data[kind].api_secret, 'base64', 'utf8') + cipher.final('utf8');

  return async (method: string, path: string, body?: unknown) => {
    const url = withCommonQuery(path);
    const timestamp = String((await call(sandbox, '/apis/papi/v1/timestamp/', { method: 'GET' })).data.timestamp);
    const text = method + url + (body === undefined ? '' : JSON.stringify(body)) + timestamp;
    const signature = createHmac('sha256', signingSecret).update(text).digest('base64');
    const headers = { ...bearer(data[kind].token), timestamp, signature };
    return JSON.parse(await send(sandbox, url, { method, body, headers }));
  };
}
