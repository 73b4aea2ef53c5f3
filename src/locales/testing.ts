/*
 * Reads the English JSON files from disk at once, so that tests get the texts without calling any
 * loader.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { MessageKey } from './en';

const folder = join(__dirname, 'en');

/** The English texts, file by file, for tests. */
export const files: [name: string, texts: Record<string, string>][] = readdirSync(folder)
  .filter((name) => name.endsWith('.json'))
  .map((name) => [name.slice(0, -'.json'.length), JSON.parse(readFileSync(join(folder, name), 'utf8'))]);

/**
 * Should a key stand in two files, the text of the later file wins.
 */
export const en: Record<MessageKey, string> = Object.assign({}, ...files.map(([, texts]) => texts));
