import { loadOnce } from '@/lib/common/loadOnce';
import { areas, failures, type Messages, startTexts, type TextArea } from '@/locales/en';
import type { formatIcu } from './icu';

/** The English texts loaded so far: first those of the start, then those of each screen that opens. */
export const texts: Messages = { ...startTexts };

/** Formatter for plurals, numbers and choices. It loads with the first screen. */
export const icu: { format?: typeof formatIcu } = {};

const loadIcu = loadOnce(async () => {
  icu.format = (await import('./icu')).formatIcu;
});

const loaders = new Map(
  Object.entries({ ...areas, ...failures }).map(([name, load]) => [
    name,
    loadOnce(async () => void Object.assign(texts, (await load()).default)),
  ]),
);

const load = (names: Iterable<string>) => Promise.all([loadIcu(), ...[...names].map((name) => loaders.get(name)?.())]);

/** Loads the texts of some areas, together with the texts of failures, which any screen may need. */
export async function loadTexts(...names: TextArea[]): Promise<void> {
  await load([...Object.keys(failures), ...names]);
}

let isSearching = false;

/**
 * Loads all texts, for a text whose area no screen named. This happens once in a run; `whenLoaded` is called when they
 * are there.
 */
export function loadAllTexts(whenLoaded: () => void): void {
  if (isSearching) return;
  isSearching = true;
  load(loaders.keys()).then(whenLoaded, () => {});
}
