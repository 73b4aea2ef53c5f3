import * as MediaLibrary from 'expo-media-library';
import * as Notifications from 'expo-notifications';
import { Linking, Platform } from 'react-native';

export type PermissionResult = 'granted' | 'denied' | 'blocked' | 'limited' | 'unavailable';

/** From this API level on Android no longer asks for saving pictures. */
const ANDROID_13 = 33;
const androidLevel = (): number => (Platform.OS === 'android' ? Number(Platform.Version) : 0);

interface Answer {
  granted: boolean;
  canAskAgain: boolean;
}

const resultOf = ({ granted, canAskAgain }: Answer): PermissionResult =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';

async function checkThenAsk(check: () => Promise<Answer>, ask: () => Promise<Answer>): Promise<PermissionResult> {
  const result = resultOf(await check());
  return result === 'denied' ? resultOf(await ask()) : result;
}

/** Whether pictures can be chosen from the library of an iPhone; asks when that is still open. */
export const checkPhotoLibrary = (): Promise<PermissionResult> =>
  checkThenAsk(MediaLibrary.getPermissionsAsync, MediaLibrary.requestPermissionsAsync);

/** Whether Android lets the app save a picture. */
export async function checkWriteExternalStorage(): Promise<PermissionResult> {
  if (androidLevel() >= ANDROID_13) return 'granted';
  return checkThenAsk(
    () => MediaLibrary.getPermissionsAsync(true),
    () => MediaLibrary.requestPermissionsAsync(true),
  );
}

/** Whether the system shows what the app has to tell. Doesn't ask anybody. */
export const checkPostNotifications = async (): Promise<PermissionResult> =>
  resultOf(await Notifications.getPermissionsAsync());

/** Asks people, as long as the system lets the app do that. Answers whether it could. */
export async function askForNotifications(): Promise<boolean> {
  const mayAsk = (await checkPostNotifications()) === 'denied';
  if (mayAsk) await Notifications.requestPermissionsAsync();
  return mayAsk;
}

/** From the moment on that the app may not ask any more only its settings page helps. */
export async function allowNotifications(): Promise<void> {
  if (!(await askForNotifications())) await Linking.openSettings();
}
