import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { failures, startTexts } from './en';
import { files } from './testing';

const ROOT = join(__dirname, '../..');
const SOURCE = join(ROOT, 'src');

const fileOf = (path: string): string | undefined =>
  ['.ts', '.tsx', '/index.ts'].map((end) => path + end).find((file) => existsSync(file));

const sources = new Map<string, string>();
function read(file: string): string {
  const source = sources.get(file) ?? readFileSync(file, 'utf8');
  sources.set(file, source);
  return source;
}

const resolveFrom = (file: string, path: string): string | undefined =>
  fileOf(path.startsWith('@/') ? join(SOURCE, path.slice(2)) : join(dirname(file), path));

/** A module and all that comes with it; what it loads later doesn't. */
function withImports(file: string, found = new Set<string>()): Set<string> {
  if (found.has(file)) return found;
  found.add(file);
  for (const [, path = ''] of read(file).matchAll(/^(?:import|export) (?!type )(?:[^;']* from )?'([@.][^']*)';/gm)) {
    const imported = resolveFrom(file, path);
    if (imported) withImports(imported, found);
  }
  return found;
}

/** Keys of one word are left out: other things have such names too. */
const areaOf = new Map(
  files.flatMap(([area, texts]) =>
    Object.keys(texts)
      .filter((key) => key.includes('_'))
      .map((key) => [key, area]),
  ),
);

/** What a module can say outside some areas: "PAGE says KEY of AREA, in FILE". */
const missing = (file: string, areas: string[]): string[] =>
  [...withImports(file)].flatMap((module) =>
    [...read(module).matchAll(/'(\w+)'/g)].flatMap(([, key = '']) => {
      const area = areaOf.get(key);
      if (!area || areas.includes(area)) return [];
      return `${file.slice(ROOT.length + 1)} says ${key} of "${area}", in ${module.slice(ROOT.length + 1)}`;
    }),
  );

/** Those of failures follow right behind the first frame. */
const ALWAYS = ['common', 'ui', ...Object.keys(failures)];

const registries = readdirSync(SOURCE, { recursive: true, encoding: 'utf8' })
  .map((name) => join(SOURCE, name))
  .filter((name) => /\.tsx?$/.test(name) && /= lazyScreenWith\(/.test(read(name)));

describe('texts', () => {
  it('stand in one file only', () => {
    const keys = files.flatMap(([, texts]) => Object.keys(texts));
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
  });

  it('of the start are plain: what reads plurals and choices comes later', () => {
    expect(Object.values(startTexts).filter((text) => /\{\w+,|'[{}']|</.test(text))).toEqual([]);
  });

  it('are there when the app starts', () => {
    expect(missing(join(ROOT, 'index.ts'), ALWAYS)).toEqual([]);
  });

  // A text is missing? Name its area in the feature's `lazyScreenWith`.
  it.each(registries)('are named for every screen of %s', (registry) => {
    const source = read(registry);
    const named = [...source.matchAll(/lazyScreenWith\(([^)]*)\)/g)].flatMap(
      ([, names = '']) => names.match(/\w+/g) ?? [],
    );
    const screens = [...source.matchAll(/import\('([^']+)'\)/g)].flatMap(
      ([, path = '']) => resolveFrom(registry, path) ?? [],
    );
    expect(screens.flatMap((screen) => missing(screen, [...ALWAYS, ...named]))).toEqual([]);
  });
});
