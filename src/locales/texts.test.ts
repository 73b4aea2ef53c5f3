import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { nameOf, read, resolveFrom, SOURCE, withImports } from '../testModules';
import { failures, startTexts } from './en';
import { files } from './testing';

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
  [...withImports(file).keys()]
    .filter((module) => /\.tsx?$/.test(module))
    .flatMap((module) =>
      [...read(module).matchAll(/'(\w+)'/g)].flatMap(([, key = '']) => {
        const area = areaOf.get(key);
        if (!area || areas.includes(area)) return [];
        return `${nameOf(file)} says ${key} of "${area}", in ${nameOf(module)}`;
      }),
    );

/** Those of failures follow right behind the first frame. */
const ALWAYS = ['common', 'ui', ...Object.keys(failures)];

const registries = readdirSync(SOURCE, { recursive: true, encoding: 'utf8' })
  .map((name) => join(SOURCE, name))
  .filter((name) => /(?<!\.test)\.tsx?$/.test(name) && /= lazyScreenWith\(/.test(read(name)));

describe('texts', () => {
  it('stand in one file only', () => {
    const keys = files.flatMap(([, texts]) => Object.keys(texts));
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
  });

  it('of the start are plain: what reads plurals and choices comes later', () => {
    expect(Object.values(startTexts).filter((text) => /\{\w+,|'[{}']|</.test(text))).toEqual([]);
  });

  it('are there when the app starts', () => {
    // What a kind of bot says of itself is shown by the screens of bots.
    const says = missing(join(SOURCE, 'app/start.ts'), ALWAYS).filter((line) => !/\/kind\.ts$/.test(line));
    expect(says).toEqual([]);
  });

  // A text is missing? Name its area in the feature's `lazyScreenWith`.
  it.each(registries.map(nameOf))('are named for every screen of %s', (name) => {
    const registry = join(SOURCE, name);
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
