import { openBrowserAsync } from 'expo-web-browser';
import { openURL } from './openURL';

/** Shows a web page over the app in the phone's own browser: with its address, and with no more rights than there. */
export const openBrowserTab = (url: string): void => {
  // A phone whose browser can't do that opens it as a page of its own.
  openBrowserAsync(url).catch(() => openURL(url));
};
