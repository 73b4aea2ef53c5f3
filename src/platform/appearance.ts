import { setBackgroundColorAsync } from 'expo-system-ui';
import { StatusBar } from 'react-native';

/**
 * Colours the parts of the screen around the app: the status bar, and the background that shows while the phone turns.
 */
export function paintSystem(background: string, dark: boolean): void {
  StatusBar.setBarStyle(dark ? 'light-content' : 'dark-content');
  setBackgroundColorAsync(background).catch(() => {});
}

export const setSystemLanguage = (_locale: string): void => {};
