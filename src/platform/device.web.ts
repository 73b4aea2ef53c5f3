import Constants from 'expo-constants';
import type { DeviceFacts } from './device';
import { readLocale } from './deviceLocale';
import { randomId } from './randomId';

const DEVICE_ID = 'device_id';

function deviceId(): string {
  const known = window.localStorage.getItem(DEVICE_ID);
  if (known) return known;
  const id = randomId();
  window.localStorage.setItem(DEVICE_ID, id);
  return id;
}

export const readDevice = (): DeviceFacts => ({
  deviceId: deviceId(),
  version: Constants.expoConfig?.version ?? '',
  packageName: '',
  brand: 'browser',
  model: navigator.platform,
  osApi: '',
  ...readLocale(),
});
