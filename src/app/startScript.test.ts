import { join } from 'node:path';
import { nameOf, SOURCE, withImports } from '../testModules';

/** Packages that the start script may hold. Another one makes every start slower: load it with `import()` instead. */
const PACKAGES = [
  '@expo-google-fonts/roboto',
  '@react-native-async-storage/async-storage',
  '@react-navigation/bottom-tabs',
  '@react-navigation/native',
  '@react-navigation/stack',
  'decimal.js',
  'expo',
  'expo-constants',
  'expo-localization',
  'react',
  'react-native',
  'react-native-safe-area-context',
  'react-redux',
  'redux',
  'redux-observable',
  'rxjs',
];

/**
 * The app's own modules that must not be in the start script: they come right behind the first frame, or with the
 * screens that need them.
 */
const LATER = [
  /^features\/[^/]+\/.*\.tsx$/,
  /^features\/[^/]+\/(api|parts|screens)\//,
  /^lib\/(balances|bot-trading|earn|futures)\//,
  /^lib\/trade\/(api|orderModel|profit)\//,
  /^locales\/en\/(?!common|ui|index)/,
  /^ui\/(charts|choices|inputs|popovers|selectors|tabs|tickers)\//,
];

it('the start script has only what the first frame needs', () => {
  const modules = [...withImports(join(SOURCE, 'app/start.ts'))].map(([module, importer]) => ({
    name: module.startsWith(SOURCE) ? nameOf(module) : module,
    isOwn: module.startsWith(SOURCE),
    importer: importer && nameOf(importer),
  }));
  const uninvited = modules.filter(({ name, isOwn }) =>
    isOwn
      ? LATER.some((pattern) => pattern.test(name))
      : !PACKAGES.some((allowed) => `${name}/`.startsWith(`${allowed}/`)),
  );
  expect(uninvited.map(({ name, importer }) => `${name}, imported by ${importer}`)).toEqual([]);
});
