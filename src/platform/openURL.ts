import { Linking, Platform } from 'react-native';

/** Schemes that are never opened: they read the device's files, or run a script. */
const NEVER = /^\s*(file|content|filesystem|data|blob|javascript|vbscript):/i;

const EMAIL = /^\s*mailto:/i;

/**
 * Opens an address outside the app: a web page, or "tel:", "mailto:" and the like in an app that knows them. Does
 * nothing on a phone without such an app.
 */
export const openURL = (url: string): void => {
  if (!url || NEVER.test(url)) return;
  // In a browser, `Linking` opens a new window for an email, which Safari leaves there, empty. Browsers that can write
  // emails on a website need it: the website would replace the app.
  if (Platform.OS === 'web' && EMAIL.test(url) && !('registerProtocolHandler' in navigator)) window.location.href = url;
  else Linking.openURL(url).catch(() => {});
};

/** Whether the device has an app that opens the address. */
export const canOpenURL = (url: string): Promise<boolean> => Linking.canOpenURL(url).catch(() => false);
