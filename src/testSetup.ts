// The sandbox exchange checks password proofs in the same process.
import './lib/account/nativePowers';
import { icu, texts } from './core/i18n/texts';
import { en } from './locales/testing';

// Takes away functions of Node.js that phones or older browsers lack: what would fail there fails in tests.
const PHONE_INTL = ['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales'];
const MISSING = [
  [Array.prototype, ['toSorted']],
  [Object.getPrototypeOf(Uint8Array.prototype), ['toSorted', 'toReversed', 'with']],
  [Array, ['fromAsync']],
  [RegExp, ['escape']],
  [Intl, Object.getOwnPropertyNames(Intl).filter((name) => !PHONE_INTL.includes(name))],
  [Intl.NumberFormat.prototype, ['formatToParts', 'formatRange', 'formatRangeToParts']],
  [Intl.DateTimeFormat.prototype, ['formatRange', 'formatRangeToParts']],
  [
    Object.getPrototypeOf(Object.getPrototypeOf([].values())),
    ['map', 'filter', 'take', 'drop', 'flatMap', 'reduce', 'toArray', 'some', 'every', 'find'],
  ],
] as const;
for (const [owner, names] of MISSING) for (const name of names) Reflect.deleteProperty(owner, name);

// Loads all texts at once, since a test may open any part of the app.
Object.assign(texts, en);
icu.format = (...args) => require('./core/i18n/icu').formatIcu(...args);

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

jest.mock('expo-secure-store', () => {
  const stored = new Map<string, string>();
  const getItem = (key: string) => stored.get(key) ?? null;
  const setItem = (key: string, value: string) => void stored.set(key, value);
  return {
    getItem,
    setItem,
    getItemAsync: async (key: string) => getItem(key),
    setItemAsync: async (key: string, value: string) => setItem(key, value),
    deleteItemAsync: async (key: string) => void stored.delete(key),
  };
});

// Keeps the log in memory: a line may be written after a test has ended.
jest.mock('@/platform/logFile', () => jest.requireActual('@/platform/logFile.web'));

// Waits two minutes for an answer: on a busy machine the sandbox exchange, which works in the test's own process,
// answers late.
jest.mock('@/lib/common/httpClient', () => {
  const client = jest.requireActual<typeof import('@/lib/common/httpClient')>('@/lib/common/httpClient');
  client.httpClient.defaults.timeout = 120_000;
  return client;
});

// Waits longer for changes on the screen, which come late on a busy machine.
const mockPatient = (name: string) => {
  const library = jest.requireActual<typeof import('@testing-library/react-native')>(name);
  library.configure({ asyncUtilTimeout: 20_000 });
  return library;
};
jest.mock('@testing-library/react-native', () => mockPatient('@testing-library/react-native'));
jest.mock('@testing-library/react-native/pure', () => mockPatient('@testing-library/react-native/pure'));
