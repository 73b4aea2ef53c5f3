import { existsSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

export const SOURCE = __dirname;

const sources = new Map<string, string>();
export function read(file: string): string {
  const source = sources.get(file) ?? readFileSync(file, 'utf8');
  sources.set(file, source);
  return source;
}

export const nameOf = (file: string): string => relative(SOURCE, file);

/** Path of the file that an import names. The name of a package is answered as it is. */
export function resolveFrom(file: string, path: string): string {
  if (!/^[.@]\.?\//.test(path)) return path;
  const target = path.startsWith('@/') ? join(SOURCE, path.slice(2)) : join(dirname(file), path);
  const ends = ['.web.ts', '.web.tsx', '.ts', '.tsx', '/index.ts', ''];
  return ends.map((end) => target + end).find((name) => existsSync(name)) ?? path;
}

const IMPORTS = /^(?:import|export) (?!type )(?:([^;']*) from )?'([^']*)';/gm;
const isTypesOnly = (names = '') => /^\{(\s*type [^,]*,?)+\s*\}$/.test(names);

/**
 * Lists, for tests, a module and everything that a browser loads with it, each with its importer. Modules behind
 * `import()` don't count.
 */
export function withImports(entry: string): Map<string, string> {
  const importers = new Map([[entry, '']]);
  for (const [file] of importers) {
    if (!/\.tsx?$/.test(file)) continue;
    for (const [, names, path = ''] of read(file).matchAll(IMPORTS)) {
      const imported = resolveFrom(file, path);
      if (!isTypesOnly(names) && !importers.has(imported)) importers.set(imported, file);
    }
  }
  return importers;
}
