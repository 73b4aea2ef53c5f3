import { loadOnce } from '@/lib/common/loadOnce';
import { areas, failures, type Messages, startTexts, type TextArea } from '@/locales/en';
import type { formatIcu } from './icu';

/** The English texts that have loaded so far: those of the start, then with each screen its own. */
export const texts: Messages = { ...startTexts };

/** Formats plurals, numbers and choices; arrives with the first screen. */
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

/** Makes the texts of some areas ready, and with them those that any screen may need. */
export async function loadTexts(...names: TextArea[]): Promise<void> {
  await load([...Object.keys(failures), ...names]);
}

let isSearching = false;

/** For a text that nobody named: loads all there are, once in a run, and tells when they have come. */
export function loadAllTexts(whenLoaded: () => void): void {
  if (isSearching) return;
  isSearching = true;
  load(loaders.keys()).then(whenLoaded, () => {});
}
