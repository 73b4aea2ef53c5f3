/*
 * Gives each language a loader that fetches its two files side by side and merges them into one
 * set of texts. Nothing is fetched before a loader is called, and a code without an entry, such as
 * `en`, gives undefined.
 */
import type { Messages } from './en';

/**
 * The files may arrive in any order but are merged in the order of the list, so `ui.json` wins
 * over `common.json` for a key in both. If one file fails to load, the whole promise rejects.
 */
const merged = (files: Promise<{ default: Messages }>[]): Promise<Messages> =>
  Promise.all(files).then((all) => Object.assign({}, ...all.map((file) => file.default)));

/** Texts of the other languages. A language loads when the user chooses it; a text that it lacks stays English. */
export const translations: Readonly<Record<string, (() => Promise<Messages>) | undefined>> = {
  'zh-CN': () => merged([import('./zhCN/common.json'), import('./zhCN/ui.json')]),
  'zh-TW': () => merged([import('./zhTW/common.json'), import('./zhTW/ui.json')]),
  ko: () => merged([import('./ko/common.json'), import('./ko/ui.json')]),
  ja: () => merged([import('./ja/common.json'), import('./ja/ui.json')]),
  de: () => merged([import('./de/common.json'), import('./de/ui.json')]),
  es: () => merged([import('./es/common.json'), import('./es/ui.json')]),
  id: () => merged([import('./id/common.json'), import('./id/ui.json')]),
  pt: () => merged([import('./pt/common.json'), import('./pt/ui.json')]),
  th: () => merged([import('./th/common.json'), import('./th/ui.json')]),
  fr: () => merged([import('./fr/common.json'), import('./fr/ui.json')]),
  vi: () => merged([import('./vi/common.json'), import('./vi/ui.json')]),
  ar: () => merged([import('./ar/common.json'), import('./ar/ui.json')]),
  tr: () => merged([import('./tr/common.json'), import('./tr/ui.json')]),
  se: () => merged([import('./se/common.json'), import('./se/ui.json')]),
  ro: () => merged([import('./ro/common.json'), import('./ro/ui.json')]),
};
