import { Linking } from 'react-native';

/** Opens an address outside the app. A phone without an app for it does nothing. */
export const openURL = (url: string): void => {
  Linking.openURL(url).catch(() => {});
};
