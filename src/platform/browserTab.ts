import { openBrowserAsync } from 'expo-web-browser';
import { openURL } from './openURL';

/**
 * Shows a web page over the app in the phone's own browser: with its address in sight, and with no more rights than any
 * page.
 */
export const openBrowserTab = (url: string): void => {
  // A phone whose browser can't show a page over an app opens the browser itself.
  openBrowserAsync(url).catch(() => openURL(url));
};
