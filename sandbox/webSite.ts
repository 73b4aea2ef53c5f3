import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Answer } from './answer';
import type { ReceivedRequest } from './receive';

const PAGE = join(__dirname, 'pages', 'webSite.html');

/**
 * One page stands in for all those of the exchange's web site that no service answers. Its button leads into the app,
 * which has a port of its own during development.
 */
export function answerFromSite({ method, headers }: ReceivedRequest, appPort?: number): Answer | undefined {
  if (method !== 'GET' || !headers.accept?.includes('text/html')) return undefined;
  const body = readFileSync(PAGE, 'utf8').replace('{{appPort}}', appPort === undefined ? '' : String(appPort));
  return { status: 200, headers: { 'content-type': 'text/html; charset=utf-8' }, body, code: 0 };
}
