import { readFile, stat } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import type { Answer } from './answer';
import type { ReceivedRequest } from './receive';

const TYPES: Readonly<Record<string, string>> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
};

/** Paths of files that the export names after their content. */
const HASHED = /^\/(_expo|assets)\//;

/**
 * Files that were read, each with the time of its last change. Their buffers are kept: `pack` knows a file by its
 * buffer.
 */
const files = new Map<string, { body: Buffer; changed: number }>();

/** Start of short links. The app finds out what they stand for. */
const SHORT_LINKS = '/sl/';

/** A file of the exported web app. The app stands at the root; other pages are those of the exchange's web site. */
export async function answerFromApp(folder: string, request: ReceivedRequest): Promise<Answer | undefined> {
  const path = normalize(decodeURI(request.path));
  const file = path === '/' || path.startsWith(SHORT_LINKS) ? '/index.html' : path;
  return fileAnswer(folder, file);
}

async function contentOf(file: string): Promise<Buffer> {
  const { mtimeMs: changed } = await stat(file);
  const known = files.get(file);
  if (known?.changed === changed) return known.body;
  const body = await readFile(file);
  files.set(file, { body, changed });
  return body;
}

async function fileAnswer(folder: string, path: string): Promise<Answer | undefined> {
  try {
    const body = await contentOf(join(folder, path));
    const type = TYPES[extname(path)] ?? 'application/octet-stream';
    const cache = HASHED.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache';
    return { status: 200, headers: { 'content-type': type, 'cache-control': cache }, body, code: 0 };
  } catch {
    return undefined;
  }
}
