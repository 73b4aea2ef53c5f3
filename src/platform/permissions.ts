import * as MediaLibrary from 'expo-media-library';
import * as Notifications from 'expo-notifications';
import { Linking, Platform } from 'react-native';

export type PermissionResult = 'granted' | 'denied' | 'blocked' | 'limited' | 'unavailable';

/** API level of Android 13. From there on saving a picture needs no permission. */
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

/** Whether the user lets the app choose pictures from an iPhone's library. Asks the user if that is still open. */
export const checkPhotoLibrary = (): Promise<PermissionResult> =>
  checkThenAsk(MediaLibrary.getPermissionsAsync, MediaLibrary.requestPermissionsAsync);

/** Whether Android lets the app save a picture. Asks the user if that is still open. */
export async function checkWriteExternalStorage(): Promise<PermissionResult> {
  if (androidLevel() >= ANDROID_13) return 'granted';
  return checkThenAsk(
    () => MediaLibrary.getPermissionsAsync(true),
    () => MediaLibrary.requestPermissionsAsync(true),
  );
}

/** Whether the system shows the app's messages. Doesn't ask the user. */
export const checkPostNotifications = async (): Promise<PermissionResult> =>
  resultOf(await Notifications.getPermissionsAsync());

/** Asks the user to allow messages, if the system still lets the app ask. Answers whether it did. */
export async function askForNotifications(): Promise<boolean> {
  const mayAsk = (await checkPostNotifications()) === 'denied';
  if (mayAsk) await Notifications.requestPermissionsAsync();
  return mayAsk;
}

/**
 * Asks the user to allow messages. Once the system doesn't let the app ask any more, opens the app's settings instead.
 */
export async function allowNotifications(): Promise<void> {
  if (!(await askForNotifications())) await Linking.openSettings();
}
