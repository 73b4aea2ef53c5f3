/*
 * Checks the country table and the lists derived from it, then the quarter ranges. Cases that need
 * settings from the app install a test dependency first, since the lists read the product type and
 * the remote configuration from it.
 */
import { installTestDependency } from '../common/testing';
import {
  CountryArray,
  getAccountCountryList,
  getCountryInfo,
  getCountryListFromScene,
  getForbiddenCountryMccList,
  registerTimeHorizonCreator,
} from './countries';

it('reads every country of the table', () => {
  expect(CountryArray).toHaveLength(249);
  for (const country of CountryArray) {
    // The network codes may be empty because the table's "-" is read as an empty string. A
    // misplaced separator in a line would shift its fields and fail these patterns.
    expect(country).toEqual({
      code: expect.stringMatching(/^[A-Z]{2}$/),
      codeAlpha3: expect.stringMatching(/^[A-Z]{3}$/),
      phoneAreaCode: expect.stringMatching(/^\d+(,\d+)*$/),
      mcc: expect.stringMatching(/^(\d{3}(\|\d{3})*)?$/),
      name: expect.stringMatching(/^\S.*\S$/),
      cname: expect.stringMatching(/^\S+$/),
      twName: expect.stringMatching(/^\S+$/),
    });
  }
});

it('offers the United States, and knows the others by their codes', () => {
  installTestDependency();
  const usa = expect.objectContaining({ code: 'US', phoneAreaCode: '1' });
  expect(getAccountCountryList(true, true)).toEqual([usa]);
  expect(getCountryListFromScene('all')).toEqual([usa]);
  expect(getCountryInfo('DOM')?.phoneAreaCode).toBe('1809');
  // SG is among the two-letter codes left out of the conversion, so the lookup finds nothing
  // although the table has Singapore.
  expect(getCountryInfo('SG', true)).toBeUndefined();
});

it('lists the networks of regions where nobody may sign up', () => {
  installTestDependency({ remoteConfig: () => ({ getJson: () => ['IND', 'RUS', 'XXX'] }) });
  // India contributes two networks, Russia one, and the unknown XXX none.
  expect(getForbiddenCountryMccList()).toEqual(['404', '405', '250']);
});

it('makes eight quarters that end with the present one', () => {
  const quarters = registerTimeHorizonCreator(new Date(2026, 4, 10));
  const seconds = (...date: [number, number, number]) => new Date(...date).getTime() / 1000;
  expect(quarters).toHaveLength(8);
  // May is in quarter 1 counting from 0, so the oldest starts at month 3 * (1 - 7) = -18, July
  // 2024, and ends a second before October. Its start is replaced by 0.
  expect(quarters[0]).toEqual([0, seconds(2024, 9, 1) - 1]);
  expect(quarters[7]).toEqual([seconds(2026, 3, 1), seconds(2026, 6, 1) - 1]);
});
