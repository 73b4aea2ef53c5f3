import type { PermissionResult } from './permissions';
import { allowTestMessages, takesTestMessages } from './testMessages.web';

export type { PermissionResult };

// A browser asks by itself when a page saves a file, opens the camera or picks a picture.
export const checkPhotoLibrary = async (): Promise<PermissionResult> => 'granted';
export const checkWriteExternalStorage = async (): Promise<PermissionResult> => 'granted';

/** Browsers get no messages, except from the test build's exchange. */
export async function checkPostNotifications(): Promise<PermissionResult> {
  if (process.env.EXPO_PUBLIC_USE_BETA !== '1') return 'unavailable';
  return takesTestMessages() ? 'granted' : 'denied';
}

export async function allowNotifications(): Promise<void> {
  allowTestMessages();
  // The listener for messages loads only when the app starts.
  window.location.reload();
}
