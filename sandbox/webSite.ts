import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Answer } from './answer';
import type { ReceivedRequest } from './receive';

const PAGE = join(__dirname, 'pages', 'webSite.html');

/** One page stands in for all those of the exchange's web site that no service answers. */
export function answerFromSite({ method, headers }: ReceivedRequest): Answer | undefined {
  if (method !== 'GET' || !headers.accept?.includes('text/html')) return undefined;
  return { status: 200, headers: { 'content-type': 'text/html; charset=utf-8' }, body: readFileSync(PAGE), code: 0 };
}
