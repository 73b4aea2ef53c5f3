import * as Application from 'expo-application';
import * as Device from 'expo-device';
import * as SecureStore from 'expo-secure-store';
import { keptDeviceId } from './deviceId';
import { readLocale } from './deviceLocale';

/** Facts of the phone and of the installed app, read once. */
export const readDevice = () => ({
  // The systems' own device ids change or need a permission. The app's own id survives a new install where the keychain
  // does.
  deviceId: keptDeviceId(() => SecureStore),
  version: Application.nativeApplicationVersion ?? '',
  /** Number of the build in the app stores. */
  build: Application.nativeBuildVersion ?? '',
  packageName: Application.applicationId ?? '',
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  osApi: Device.platformApiLevel ?? Device.osVersion ?? '',
  ...readLocale(),
});

export type DeviceFacts = ReturnType<typeof readDevice>;
