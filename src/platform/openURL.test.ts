/*
 * Checks where each address ends up: in the page's own window, with `Linking`, or nowhere. Each
 * row sets the platform and swaps the window's location and navigator for plain objects, which
 * openURL then reads and writes.
 */
import { Linking, Platform } from 'react-native';
import { openURL } from './openURL';

const openOutside = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);

it.each([
  ['web', 'mailto:help@own.test', 'in the same window'],
  ['web', 'MAILTO:help@own.test', 'in the same window'],
  ['web with mail services', 'mailto:help@own.test', 'elsewhere'],
  ['web', 'https://own.test/?to=mailto:', 'elsewhere'],
  ['web', 'JavaScript:steal()', 'nowhere'],
  ['ios', 'mailto:help@own.test', 'elsewhere'],
] as const)('on %s, %s opens %s', (system, url, where) => {
  openOutside.mockClear();
  // "web with mail services" gives "web" and "mail services"; plain "web" leaves `hasServices`
  // undefined.
  const [os, hasServices] = system.split(' with ');
  jest.replaceProperty(Platform, 'OS', os as never);
  // Being a plain object, it keeps an assigned `href` without navigating.
  const location = { href: '' };
  const navigator = hasServices ? { registerProtocolHandler: () => {} } : {};
  Object.defineProperties(window, {
    location: { value: location, configurable: true },
    navigator: { value: navigator, configurable: true },
  });
  openURL(url);
  expect(location.href).toBe(where === 'in the same window' ? url : '');
  expect(openOutside.mock.calls).toEqual(where === 'elsewhere' ? [[url]] : []);
});
