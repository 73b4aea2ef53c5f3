import { request } from 'node:http';
import type { Sandbox } from './server';

const COMMON_QUERY = 'client_id=test_android_v2&device_id=test&app_ver=1.0.0';

export interface Sent {
  method?: string;
  body?: unknown;
  headers?: Record<string, string>;
}

/** Sends one request exactly as given; fails when the answer breaks off. */
export function send(sandbox: Sandbox, path: string, { method = 'POST', body, headers }: Sent = {}): Promise<string> {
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

/** A call with the common query parameters; answers its envelope. */
export async function call(sandbox: Sandbox, path: string, sent?: Sent) {
  return JSON.parse(await send(sandbox, withCommonQuery(path), sent));
}

export function withCommonQuery(path: string): string {
  return path + (path.includes('?') ? '&' : '?') + COMMON_QUERY;
}

export function bearer(...tokens: string[]): Record<string, string> {
  return { authorization: `Bearer ${tokens.join('|')}` };
}
