/*
 * Checks the time zone offset and the settings in app.json that have to agree or stay off.
 */
import app from '../../../app.json';
import { AppConstants } from './AppConstants';

test('days begin where the phone is now, also after clocks have been changed', () => {
  // The platform counts minutes west of Greenwich: 300 becomes -60 * 300 = -18000 seconds. The
  // second value would expose an offset that is read only once.
  const offset = jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300);
  expect(AppConstants.tzOffset).toBe(-18_000);
  offset.mockReturnValue(240);
  expect(AppConstants.tzOffset).toBe(-14_400);
});

test('browsers know the same build number as the stores', () => {
  const { ios, android, extra } = app.expo;
  expect([ios.buildNumber, String(android.versionCode)]).toEqual([extra.build, extra.build]);
});

test('phones in Arabic or Hebrew don’t turn the pages around: their texts are English', () => {
  const localization = app.expo.plugins.find((plugin) => plugin[0] === 'expo-localization');
  expect(localization?.[1]).toHaveProperty('supportsRTL', false);
});
