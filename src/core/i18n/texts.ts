import { areas, failures, type Messages, startTexts, type TextArea } from '@/locales/en';
import type { formatIcu } from './icu';

const parts = { ...areas, ...failures };
type Part = keyof typeof parts;

const isPart = (name: string): name is Part => name in parts;
const always = Object.keys(failures).filter(isPart);

/** The English texts that have loaded so far: those of the start, then with each screen its own. */
export const texts: Messages = { ...startTexts };

/** Formats plurals, numbers and choices; arrives with the first screen. */
export const icu: { format?: typeof formatIcu } = {};

const loadings = new Map<string, Promise<void>>();

/** Loads a part once; after a failure the next who needs it tries again. */
function once(name: string, load: () => Promise<void>): Promise<void> {
  let loading = loadings.get(name);
  if (!loading) {
    loading = load().catch((error) => {
      loadings.delete(name);
      throw error;
    });
    loadings.set(name, loading);
  }
  return loading;
}

const loadPart = (name: Part): Promise<void> =>
  once(name, async () => void Object.assign(texts, (await parts[name]()).default));

const loadIcu = (): Promise<void> =>
  once('icu', async () => {
    icu.format = (await import('./icu')).formatIcu;
  });

/** Makes the texts of some areas ready, and with them those that any screen may need. */
export async function loadTexts(...names: TextArea[]): Promise<void> {
  await Promise.all([loadIcu(), ...[...always, ...names].map(loadPart)]);
}

let isSearching = false;

/** For a text that nobody named: loads all there are, once in a run, and tells when they have come. */
export function loadAllTexts(whenLoaded: () => void): void {
  if (isSearching) return;
  isSearching = true;
  Promise.all([loadIcu(), ...Object.keys(parts).filter(isPart).map(loadPart)]).then(whenLoaded, () => {});
}
