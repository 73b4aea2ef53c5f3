import * as Application from 'expo-application';
import * as Device from 'expo-device';
import * as SecureStore from 'expo-secure-store';
import { readLocale } from './deviceLocale';
import { randomId } from './randomId';

const DEVICE_ID = 'device_id';

/** An id of our own: the systems' ids change or need a permission. It survives a new install where the keychain does. */
function deviceId(): string {
  const known = SecureStore.getItem(DEVICE_ID);
  if (known) return known;
  const id = randomId();
  SecureStore.setItem(DEVICE_ID, id);
  return id;
}

/** Facts of the phone and of the installed app, read once. */
export const readDevice = () => ({
  deviceId: deviceId(),
  version: Application.nativeApplicationVersion ?? '',
  packageName: Application.applicationId ?? '',
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  osApi: Device.platformApiLevel ?? Device.osVersion ?? '',
  ...readLocale(),
});

export type DeviceFacts = ReturnType<typeof readDevice>;
