/*
 * Checks how the version file is read: which entry a device gets, which language the notes come
 * in, and which link is used. The device is passed in explicitly, so the results do not depend on
 * where the tests run.
 */
import { downloadLink, readVersionFile, releaseNotes } from './versionFile';

const entry = (version_code: number, more: object = {}) => ({ version_code, ...more });

// The version codes 1, 2 and 3 only mark which entry was found. `size` and `checksum` are plain
// texts in the same file and must not disturb the reading.
it.each([
  ['Android', { isIos: false, bundleID: 'android' }, 1],
  ['an iPhone', { isIos: true, bundleID: 'com.other' }, 2],
  ['a build with an entry of its own', { isIos: true, bundleID: 'com.own' }, 3],
])('%s finds its own entry beside other members of the file', (_, device, code) => {
  const file = { size: '', checksum: '', android: entry(1), ios: entry(2), 'ios_com.own': entry(3) };
  expect(readVersionFile(file, device)?.version_code).toBe(code);
});

// A version code that is no number makes the entry unusable, and a page of HTML in place of the
// file yields no entries.
it('has no entry where the file has none that can be compared', () => {
  expect(readVersionFile({ android: { version_code: 'next' } }, { isIos: false, bundleID: '' })).toBeUndefined();
  expect(readVersionFile('<html>', { isIos: false, bundleID: '' })).toBeUndefined();
});

// Covers names from the table (zh-CN is "zh_hans" on iPhones), names derived from the locale
// (zh-TW becomes "zh_tw" on Android), and the fallback to English. Korean notes are present but
// empty, which must fall back as well.
it.each([
  ['ja', false, 'news ja'],
  ['ja', true, 'news ja'],
  ['zh-CN', true, 'news hans'],
  ['zh-TW', false, 'news tw'],
  ['en', true, 'news'],
  ['en', false, 'news'],
  ['fr', false, 'news'],
  ['ko', true, 'news'],
])('tells in %s what is new', (locale, isIos, text) => {
  // The iPhone content has its English text under "es" and no "en" at all.
  const content = isIos
    ? { es: 'news', jp: 'news ja', ko: '', zh_hans: 'news hans' }
    : { en: 'news', jp: 'news ja', zh_tw: 'news tw' };
  expect(releaseNotes(entry(1, { content }), locale, isIos)).toBe(text);
});

// The first two rows have nearly the same links: Android prefers the store page, while an iPhone
// ignores it and takes the link by language.
it.each([
  ['the store of Android', { gpurl: 'store', url: 'a', url_place: { en_url: 'en' } }, 'de', false, 'store'],
  ['a place by language', { gpurl: 'store', url: 'a', url_place: { de_url: 'de', en_url: 'en' } }, 'de', true, 'de'],
  ['the English place', { url: 'a', url_place: { en_url: 'en' } }, 'de', false, 'en'],
  ['the one address', { url: 'a' }, 'de', true, 'a'],
])('leads to %s', (_, links, locale, isIos, link) => {
  expect(downloadLink(entry(1, links), locale, isIos)).toBe(link);
});
