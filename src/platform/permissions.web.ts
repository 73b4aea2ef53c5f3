import type { PermissionResult } from './permissions';

export type { PermissionResult };

// A browser asks by itself when a page saves a file, opens the camera or picks a picture.
export const checkPhotoLibrary = async (): Promise<PermissionResult> => 'granted';
export const checkWriteExternalStorage = async (): Promise<PermissionResult> => 'granted';
/** Nothing is pushed to browsers. */
export const checkPostNotifications = async (): Promise<PermissionResult> => 'unavailable';
export const allowNotifications = async (): Promise<void> => {};
