import { Linking } from 'react-native';

/** Schemes that are never opened: they read the device's files, or run a script. */
const NEVER = /^\s*(file|content|filesystem|data|blob|javascript|vbscript):/i;

/**
 * Opens an address outside the app: a web page, or "tel:", "mailto:" and the like in an app that knows them. Does
 * nothing on a phone without such an app.
 */
export const openURL = (url: string): void => {
  if (url && !NEVER.test(url)) Linking.openURL(url).catch(() => {});
};

/** Whether the device has an app that opens the address. */
export const canOpenURL = (url: string): Promise<boolean> => Linking.canOpenURL(url).catch(() => false);
