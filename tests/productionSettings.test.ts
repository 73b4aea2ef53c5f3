/*
 * Checks that a production build stops when a needed setting is missing, empty or has the wrong
 * kind of address. The list of needed settings is taken from the error that the build check throws
 * for no settings at all.
 */
import { readFileSync } from 'node:fs';

const { needProductionSettings } = jest.requireActual('../scripts/productionSettings.cjs');

const API = 'EXPO_PUBLIC_HOST_API_V2';
const STREAM = 'EXPO_PUBLIC_HOST_STREAM_V2';
const KEY = 'EXPO_PUBLIC_TRADE_RSA_PUBLIC_KEY';

/** Every setting that a build without any is told to set. */
function completeSettings(): Record<string, string> {
  try {
    needProductionSettings({});
  } catch (error) {
    const names = String(error).match(/EXPO_PUBLIC_\w+/g) ?? [];
    // Streams need a wss address and the rest pass with an https one, even those that aren't
    // addresses.
    return Object.fromEntries(
      names.map((name) => [name, name.includes('STREAM') ? 'wss://a.example' : 'https://a.example']),
    );
  }
  return {};
}

it.each([
  [API, undefined],
  [KEY, ''],
  ['EXPO_PUBLIC_SUPPORT_EMAIL', undefined],
  ['EXPO_PUBLIC_PROCESSOR_TERMS_URL', undefined],
  [API, 'http://a.example'],
  [STREAM, 'https://a.example'],
])('a production build stops when %s is %s', (name, value) => {
  const settings = completeSettings();
  // Shows first that the full set passes, so that the next failure comes from the one changed
  // value.
  expect(() => needProductionSettings(settings)).not.toThrow();
  expect(() => needProductionSettings({ ...settings, [name]: value })).toThrow(name);
});

it('no build stops for want of an address that the app can do without', () => {
  const settings = readFileSync(`${__dirname}/../src/core/settings.ts`, 'utf8');
  // Finds the settings that fall back to an empty text in the source.
  const optional = settings.match(/EXPO_PUBLIC_\w+(?= \?\? '')/g) ?? [];
  expect(optional).toContain('EXPO_PUBLIC_WEB_MIRROR');
  const needed = Object.keys(completeSettings());
  // Just these two keys have an empty fallback and are still demanded.
  expect(optional.filter((name) => needed.includes(name))).toEqual([
    'EXPO_PUBLIC_TRADE_RSA_PUBLIC_KEY',
    'EXPO_PUBLIC_ACCOUNT_RSA_PUBLIC_KEY',
  ]);
});
