import { isThere, ELocationStatus as Status } from './locationHooks';
import { alpha3CodeToCode, regionCodeToName, StateListByCountry } from './regions';
import { suspectedPlace } from './suspended';

const limits = { suspended: [{ country: 'US', regions: [{ code: 'NY', name: 'New York' }] }, { country: 'CU' }] };
const at = (country_code: string, region_code?: string, country_name?: string) =>
  suspectedPlace({ country_code, region_code, country_name }, limits);

it('suspects an address in a place that is not served', () => {
  expect(at('US', 'NY')).toEqual({ name: 'New York', isRegion: true });
  expect(at('CU', '', 'Cuba')).toEqual({ name: 'Cuba', isRegion: false });
  expect([
    at('US', 'NJ'),
    at('DE'),
    suspectedPlace(undefined, limits),
    suspectedPlace({ country_code: 'US' }, {}),
  ]).toEqual(Array(4).fill(undefined));
});

test.each([
  ['a whole country needs no position', at('CU'), Status.PERMISSIONS_NOT_START, undefined, true],
  ['nobody is shut out before they could answer', at('US', 'NY'), Status.PERMISSIONS_NOT_START, undefined, false],
  ['nor while the phone looks', at('US', 'NY'), Status.GET_POSITION_LOADING, undefined, false],
  ['without permission the address counts', at('US', 'NY'), Status.PERMISSIONS_EJECT, undefined, true],
  ['and without a position', at('US', 'NY'), Status.GET_POSITION_FAIL, undefined, true],
  ['the phone is there', at('US', 'NY'), Status.GET_GEO_SUCCESS, 'New York', true],
  ['the phone is elsewhere', at('US', 'NY'), Status.GET_GEO_SUCCESS, 'New Jersey', false],
  ['nobody knows where that is', at('US', 'NY'), Status.GET_GEO_FAIL, undefined, false],
])('%s', (_, suspect, status, state, expected) => {
  expect(isThere(suspect, status, state)).toBe(expected);
});

it('knows states and countries by their codes', () => {
  expect([StateListByCountry.US?.length, StateListByCountry.CA?.length]).toEqual([57, 13]);
  expect([regionCodeToName('CA', 'QC'), regionCodeToName('DE', 'BY'), alpha3CodeToCode('USA')]).toEqual([
    'Quebec',
    undefined,
    'US',
  ]);
});
