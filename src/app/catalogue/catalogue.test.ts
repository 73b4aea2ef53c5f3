/*
 * Compares the line names that the kinds of bots define with those in the catalogue and its menu,
 * in both directions.
 */
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { BotKind } from '@/features/bots/BotKind';
import type { BotMenuGroup } from '@/features/bots/create/BotMenuSheet';
import type { CatalogueTab } from '@/features/bots/create/CreateBotPage';
import { SOURCE } from '@/testModules';
import CreateBotScreen from './CreateBotScreen';

const FEATURES = join(SOURCE, 'features');
/**
 * Searches the feature folders, so a new kind.ts is checked without being listed here. Every
 * export of such a file counts as a kind: one without `lines` would make the next step throw.
 */
const kinds: BotKind[] = readdirSync(FEATURES)
  .map((feature) => join(FEATURES, feature, 'kind.ts'))
  .filter((file) => existsSync(file))
  .flatMap((file) => Object.values(jest.requireActual(file)));
const lines = kinds.flatMap((kind) => Object.keys(kind.lines));

const { tabs, menu }: { tabs: CatalogueTab[]; menu: BotMenuGroup[] } = CreateBotScreen().props;
/**
 * Names that stand in several tabs stay in the list more than once, which doesn't matter, as only
 * their presence is checked.
 */
const inCatalogue = tabs.flatMap(({ tiles, groups }) => [
  ...(tiles?.lines.map(({ name }) => name) ?? []),
  ...groups.flatMap((group) => group.lines),
]);
const inMenu = menu.flatMap((group) => group.lines ?? []);

it('every line of a kind of bot has a place in CreateBotScreen.tsx: people find it nowhere else', () => {
  expect(lines.filter((name) => !inCatalogue.includes(name))).toEqual([]);
});

it('the catalogue and its menu name only lines that a kind of bot has: others are left out without a word', () => {
  expect([...inCatalogue, ...inMenu].filter((name) => !lines.includes(name))).toEqual([]);
});
