/*
 * Runs `hasPointKey` for '.' and ',' in faked browsers, with the locale's point fixed to '.'. Each
 * row gives the user agent, the screen size, whether media queries match, and the two expected
 * answers.
 */
import { hasPointKey } from './keyboard.web';

jest.mock('./deviceLocale', () => ({ readPoint: () => '.' }));

const MAC = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605.1.15';

// iPads, and iPhones that ask for the pages of computers, call themselves a Mac.
test.each([
  ['a computer', MAC, [1440, 900], true, [true, true]],
  ['an iPad', MAC, [820, 1180], false, [true, true]],
  ['an iPhone', MAC, [390, 844], false, [false, false]],
  ['an Android phone', 'Mozilla/5.0 (Linux; Android 16)', [412, 915], false, [true, false]],
])('in the browser of %s', (_, userAgent, [width, height], hasMouse, expected) => {
  const { navigator } = globalThis;
  Object.assign(globalThis, { matchMedia: () => ({ matches: hasMouse }), screen: { width, height } });
  // `configurable` lets the next row define its own navigator, and the last line put the real one
  // back.
  Object.defineProperty(globalThis, 'navigator', { value: { userAgent }, configurable: true });
  expect(['.', ','].map(hasPointKey)).toEqual(expected);
  Object.defineProperty(globalThis, 'navigator', { value: navigator, configurable: true });
});
