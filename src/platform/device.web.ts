/*
 * Gathers the same facts as on phones from the page's storage, the app's configuration and the
 * browser; facts without a source stay empty.
 */
import Constants from 'expo-constants';
import type { DeviceFacts } from './device';
import { keptDeviceId } from './deviceId';
import { readLocale } from './deviceLocale';

export const readDevice = (): DeviceFacts => ({
  deviceId: keptDeviceId(() => window.localStorage),
  version: Constants.expoConfig?.version ?? '',
  build: String(Constants.expoConfig?.extra?.build ?? ''),
  packageName: '',
  brand: 'browser',
  model: navigator.platform,
  osApi: '',
  ...readLocale(),
});
