/*
 * Checks the texts shown for a signed-in device and the comparison of two device records. The
 * cases start from one complete record and override single fields, so each shows which fallback
 * steps in when a field is missing or unreadable.
 */
import { DateFormatter } from '@/core/i18n/DateFormatter';
import type { SignedDevice } from '@/lib/account/accountVocabulary';
import { HOUR } from '@/lib/common/durations';
import { describeDevice, isSameDevice } from './devices';

/**
 * Drops the 'Z' because describeDevice appends its own; with two of them the date wouldn't parse
 * and the time would read '--'.
 */
const utcAgo = (ms: number) => new Date(Date.now() - ms).toISOString().replace('Z', '');
const DEVICE: SignedDevice = {
  token_id: 't1',
  hash: 'h1',
  platform: 'ios',
  client_id: 'zorvik-us_ios_v2_1.0',
  device_id: 'd1',
  device_info: '{"device_name":"Ann\'s phone","ip_loc":"Austin, US"}',
  ip: '10.0.0.1',
  create_time: utcAgo(3 * HOUR),
};
/**
 * The translator returns the key, with the time in brackets if there is one, so the expected texts
 * show which messages were nested.
 */
const describe_ = (device: Partial<SignedDevice>, isCurrent?: boolean) =>
  describeDevice(
    { ...DEVICE, ...device },
    (key, values) => (values?.time ? `${key}(${values.time})` : key),
    new DateFormatter('mdy'),
    isCurrent,
  );

test('a device is told by what it says of itself, else by its client id and address', () => {
  expect(describe_({})).toEqual({
    isWeb: false,
    deviceName: "Ann's phone",
    app: 'Zorvik-us iOS v2 1.0',
    signIn: 'Austin, US — device_signed_in(create_time_ago(3grid_order_lasting_hour))',
    ip: '10.0.0.1',
    location: 'Austin, US',
  });
  // 'Chrome' isn't JSON, so no name or place is read from it. 'site' has no underscore, hence no
  // platform part in the app's name.
  const bare = { device_info: 'Chrome', client_id: 'site', platform: 'web', create_time: utcAgo(10_000) };
  expect(describe_({ ...bare, ip: '' })).toEqual({
    isWeb: true,
    deviceName: '--',
    app: 'Site',
    signIn: 'home_scan_decryData_unknown — device_signed_in(just_now)',
    ip: 'home_scan_decryData_unknown',
    location: '--',
  });
  expect(describe_({ create_time: 'yesterday' }).signIn).toBe('Austin, US — device_signed_in(--)');
  expect(describe_({}, true).signIn).toBe('Austin, US — device_in_use');
});

test('two records without an id are not the same device for that', () => {
  const other = { ...DEVICE, token_id: 't2', hash: 'h2', device_id: 'd2' };
  expect(isSameDevice({ ...DEVICE, device_id: '' }, { ...other, device_id: '' })).toBe(false);
  expect(isSameDevice(DEVICE, { ...other, device_id: 'd1' })).toBe(true);
});
