import { Linking } from 'react-native';

/** Addresses that read the device's files, or run a script. */
const NEVER = /^\s*(file|content|filesystem|data|blob|javascript|vbscript):/i;

/**
 * Opens an address outside the app: a web page, or "tel:", "mailto:" and the like in whatever app knows them. A phone
 * without an app for it does nothing.
 */
export const openURL = (url: string): void => {
  if (url && !NEVER.test(url)) Linking.openURL(url).catch(() => {});
};

/** Whether the device has something that opens an address. */
export const canOpenURL = (url: string): Promise<boolean> => Linking.canOpenURL(url).catch(() => false);
