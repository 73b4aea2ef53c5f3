/*
 * Checks how the app decides that a user is in a place that isn't served. The tests go from the IP
 * address alone, through the file of limits and the decision for each state of the location, to
 * the whole hook with its repeated checks. The mocks put the address in New York and always grant
 * the permission, so the name from `getPlace` decides.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of } from 'rxjs';
import { ipLimitsSlice } from '@/core/config/configFiles';
import { initIPLocaleData } from '@/core/config/ipLocale';
import { alpha3CodeToCode } from '@/lib/account/countries';
import { IdentityService } from '@/lib/account/IdentityService';
import { requestLocationPermission } from '@/platform/location';
import { isThere, ELocationStatus as Status, useIPLimitSuspendedInner } from './locationHooks';
import { regionCodeToName, StateListByCountry } from './regions';
import { suspectedPlace } from './suspended';

// Only the hook is replaced, as a test below needs the real `ipLimitsSlice`.
jest.mock('@/core/config/configFiles', () => ({
  ...jest.requireActual('@/core/config/configFiles'),
  // Read when the hook runs, by which time the constant below has its value.
  useIpLimits: () => limits,
}));
jest.mock('@/core/config/ipLocale', () => ({
  useIPLocale: () => ({ country_code: 'US', region_code: 'NY' }),
  initIPLocaleData: jest.fn(),
}));
jest.mock('@/platform/location', () => ({
  requestLocationPermission: jest.fn(async () => true),
  // A new object at each call matters: the place's name is asked for again only if the position is
  // another object, even with equal coordinates.
  getPosition: async () => ({ lat: 40.7, lng: -74 }),
}));

/**
 * The US is limited in one region, so the position has to confirm it. CU has no regions and is
 * limited as a whole.
 */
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

it.each<[string, { code?: string; name?: string }, object | undefined]>([
  ['its code alone', { code: 'NY' }, { name: 'New York', isRegion: true }],
  ['a code that the app does not know', { code: 'ZZ' }, undefined],
  ['no code', { name: 'New York' }, undefined],
])('a file that names a region by %s shuts out nobody else', (_, region, expected) => {
  // The region passes through the real reducer first, which has to cope with entries that lack a
  // code or a name.
  const file = { suspended: [{ country: 'US', regions: [region] }] };
  const read = ipLimitsSlice.reducer({}, { type: 'IP_LIMITS_UPDATE', data: file });
  const of = (region_code?: string) => suspectedPlace({ country_code: 'US', region_code }, read);
  // Looks up the named region, then another one, then an address without a region. Only the first
  // may be suspected, so an incomplete entry can't match users whose region is unknown.
  expect([of(region.code ?? 'NY'), of('NJ'), of()]).toEqual([expected, undefined, undefined]);
});

// Without regions the address alone decides. With them, a refused permission or a missing position
// leaves the address to decide, while a known position must yield the same name. After
// GET_GEO_FAIL the name is `undefined`, which doesn't equal 'New York', so the result is `false`.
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

it('lets nobody in while it looks again, but those who have left', async () => {
  const place = jest.spyOn(IdentityService, 'getPlace').mockReturnValue(of({ state: 'New York' }));
  // Records the place only when it changes, so even a brief `undefined` during a check would show
  // up.
  const seen: (string | undefined)[] = [];
  const { result } = renderHook(() => {
    const answer = useIPLimitSuspendedInner();
    if (answer[0] !== seen.at(-1)) seen.push(answer[0]);
    return answer;
  });
  const lookAgain = () => act(async () => result.current[2]());
  // Lets the first permission, position and name arrive, which blocks the user.
  await act(async () => {});
  await lookAgain();
  // During the second look the hook holds on to 'New York', so no gap was recorded.
  expect(seen).toEqual(['New York']);
  place.mockReturnValue(of({ state: 'New Jersey' }));
  await lookAgain();
  expect(seen).toEqual(['New York', undefined]);
  // Once for each `lookAgain`; the first check on mounting doesn't reload the address.
  expect(initIPLocaleData).toHaveBeenCalledTimes(2);
  // The user is asked for the permission only the first time.
  expect(jest.mocked(requestLocationPermission).mock.calls).toEqual([[undefined], [false], [false]]);
});

it('knows states and countries by their codes', () => {
  expect([StateListByCountry.US?.length, StateListByCountry.CA?.length]).toEqual([57, 13]);
  expect([regionCodeToName('CA', 'QC'), regionCodeToName('DE', 'BY'), alpha3CodeToCode('USA')]).toEqual([
    'Quebec',
    undefined,
    'US',
  ]);
});
