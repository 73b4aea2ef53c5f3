import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { FORM_TEXTS, VIEW_TEXTS } from '../features/bots/areas';
import type { BotKind } from '../features/bots/BotKind';
import type { BotType } from '../lib/trade/orderModel/ExchangeOrder';
import { nameOf, read, resolveFrom, SOURCE, withImports } from '../testModules';
import { failures, startTexts } from './en';
import { files } from './testing';

/** The area of each text, by the text's key. Keys of a single word are left out: other things have such names too. */
const areaOf = new Map(
  files.flatMap(([area, texts]) =>
    Object.keys(texts)
      .filter((key) => key.includes('_'))
      .map((key) => [key, area]),
  ),
);

/** Texts that a module can show although its areas lack them: "PAGE says KEY of AREA, in FILE". */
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

/** Areas that are always there: those of failures load right behind the first frame. */
const ALWAYS = ['common', 'ui', ...Object.keys(failures)];

/** Areas that the shared pages of bots load beside those of the bot's own type. */
const AROUND_BOTS = [...FORM_TEXTS, ...VIEW_TEXTS];
const isKind = (file: string) => /\/kind\.ts$/.test(file);

const loads = (file: string): string[] =>
  [...read(file).matchAll(/import\('([^']+)'\)/g)].flatMap(([, path = '']) => resolveFrom(file, path) ?? []);

const lazy = readdirSync(SOURCE, { recursive: true, encoding: 'utf8' })
  .map((name) => join(SOURCE, name))
  .filter((name) => /(?<!\.test)\.tsx?$/.test(name) && /[=:] lazyScreenWith\(/.test(read(name)));
/** Views of bots are checked apart: a view has the texts of its type of bot, and may name more for the bot's page. */
const views = new Set(lazy.filter(isKind).flatMap(loads));
const registries = lazy.filter((name) => !views.has(name));

/** Names of the areas that a file loads, for screens and for the views of bots. */
const namedBy = (file: string): string[] =>
  [...read(file).matchAll(/(?:lazyScreenWith\(|\btexts(?::| =) \[)([^)\]]*)/g)].flatMap(([, names = '']) =>
    (names.match(/\w+/g) ?? []).flatMap((name) => ({ FORM_TEXTS, VIEW_TEXTS })[name] ?? name),
  );

describe('texts', () => {
  it('stand in one file only', () => {
    const keys = files.flatMap(([, texts]) => Object.keys(texts));
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
  });

  it('of the start are plain: what reads plurals and choices comes later', () => {
    expect(Object.values(startTexts).filter((text) => /\{\w+,|'[{}']|</.test(text))).toEqual([]);
  });

  it('take figures as they are written: "1,250.50" is no number any more', () => {
    const texts = files.flatMap(([, texts]) => Object.entries(texts));
    expect(texts.filter(([, text]) => /\{\w+, number/.test(text))).toEqual([]);
  });

  it('are there when the app starts', () => {
    const says = missing(join(SOURCE, 'app/start.ts'), ALWAYS).filter((line) => !/\/kind\.ts$/.test(line));
    expect(says).toEqual([]);
  });

  it.each(lazy.filter(isKind).map(nameOf))('that %s says of itself are there for lists and the catalogue', (name) => {
    const says = missing(join(SOURCE, name), [...ALWAYS, 'bots', 'botCreate']);
    expect(says.filter((line) => line.endsWith(name))).toEqual([]);
  });

  it('of all kinds of bots come with the catalogue', () => {
    expect(namedBy(join(SOURCE, 'app/navigation/screens.ts'))).toEqual(expect.arrayContaining(['bots', 'botCreate']));
  });

  it.each(lazy.filter(isKind).map(nameOf))('the bots of %s have their names before their cards have loaded', (name) => {
    const kinds: BotKind<BotType>[] = Object.values(jest.requireActual(join(SOURCE, name)));
    const names = kinds.flatMap(({ orders, forms }) =>
      Object.values(orders).flatMap((bots) => [
        bots.name,
        // Some bots are named after the form that makes them.
        ...(bots.formKey ? Object.values(forms).map(({ title }) => title) : []),
      ]),
    );
    expect(names.filter((key) => areaOf.get(key) !== 'bots')).toEqual([]);
  });

  it.each(lazy.filter(isKind).map(nameOf))(
    '%s is a kind that the app knows: without that its bots stand in no list',
    (name) => {
      const [, kind] = /export const (\w+): BotKind</.exec(read(join(SOURCE, name))) ?? [];
      expect(read(join(SOURCE, 'app/start.ts'))).toContain(`registerBotKind(${kind});`);
    },
  );

  // A text is missing? Name its area in the feature's `lazyScreenWith`, or in the `texts` of a kind of bot.
  it.each(registries.map(nameOf))('are named for every screen of %s', (name) => {
    const registry = join(SOURCE, name);
    const files = [registry, ...loads(registry).filter((file) => views.has(file))];
    const named = [...ALWAYS, ...files.flatMap(namedBy), ...(isKind(registry) ? AROUND_BOTS : [])];
    expect(files.flatMap(loads).flatMap((screen) => missing(screen, named))).toEqual([]);
  });
});
